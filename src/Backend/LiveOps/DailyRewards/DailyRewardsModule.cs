using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.DailyRewards.Diagnostics;
using Quelto.Norvek.DailyRewards.Internal;
using Quelto.Norvek.DailyRewards.Internal.Analytics;
using Quelto.Norvek.DailyRewards.Internal.Grpc;
using Quelto.Norvek.DailyRewards.Settings;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek.DailyRewards;

/// <summary>Starts and ends the daily rewards, which a player collects who comes back day after day.</summary>
public static class DailyRewardsModule
{
    public const string FeatureId = "daily_rewards";

    // What all live events do at their start, and after each sign-in.
    static readonly FeatureModule<IDailyRewardsService> Common = new(
        static () => DailyRewardsLogger.Service,
        signInText: "Post-auth: syncing for user ",
        missingText: "IDailyRewardsService is not registered (Daily Rewards disabled, DailyRewardsModule.Initialize was not run, " +
            "or DailyRewardsModule.Shutdown was called).",
        run: RunInitializeAfterAuthenticationAsync);

    static DailyRewardFeatureInstanceAssociationCache? s_featureInstanceAssociationCache;

    public static IDailyRewardsService Api => QueltoPlimsaServices.Get<IDailyRewardsService>();

    public static bool TryGetApi([NotNullWhen(true)] out IDailyRewardsService? service) => QueltoPlimsaServices.TryGet(out service);

    public static void Initialize()
    {
        if (Common.Begin<DailyRewardsSettingsAsset>("Quelto > Norvek > Daily Rewards", "DailyRewardsSettings") is not { } settings) return;
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        GrpcDailyRewardsClient client = new();
        GrpcDailyRewardsDebugClient debugClient = new();
        server.RegisterClient<IDailyRewardsClient>(client);
        server.RegisterClient<IDailyRewardsDebugClient>(debugClient);
        DailyRewardsService service = new(client, server, QueltoPlimsaServices.Get<IStorageService>()) { Clock = SignIns.Clock };
        DailyRewardFeatureInstanceAssociationCache associations = s_featureInstanceAssociationCache = new();
        DailyRewardTrackerRegistry trackers = new();
        QueltoPlimsaServices.Add<IDailyRewardsService>(service);
        QueltoPlimsaServices.Add<IDailyRewardTrackerRegistry>(trackers);
        QueltoPlimsaServices.Add<IDailyRewardFeatureInstanceAssociationCache>(associations);
        QueltoPlimsaServices.Add<IDailyRewardsImpressionApi>(new DailyRewardsImpressionApi(trackers, associations));
        QueltoPlimsaServices.Add<IDailyRewardsDebugService>(new DailyRewardsDebugService(debugClient, service, service));
        Common.Complete(settings);
    }

    public static Task Shutdown()
    {
        Common.Leave();
        Task ending = TryGetApi(out IDailyRewardsService? service) ? service.ShutdownAsync() : Task.CompletedTask;
        QueltoPlimsaServices.Remove<IDailyRewardsImpressionApi>();
        QueltoPlimsaServices.Remove<IDailyRewardTrackerRegistry>();
        QueltoPlimsaServices.Remove<IDailyRewardFeatureInstanceAssociationCache>();
        QueltoPlimsaServices.Remove<IDailyRewardsDebugService>();
        QueltoPlimsaServices.Remove<IDailyRewardsService>();
        s_featureInstanceAssociationCache = null;
        if (QueltoPlimsaServices.TryGet(out INorvekServer? server))
        {
            server.UnregisterClient<IDailyRewardsClient>();
            server.UnregisterClient<IDailyRewardsDebugClient>();
        }
        return ending;
    }

    public static Task InitializeAfterAuthenticationAsync(string userId, CancellationToken cancellationToken = default) =>
        Common.InitializeAfterAuthenticationAsync(userId, cancellationToken);

    static Task RunInitializeAfterAuthenticationAsync(IDailyRewardsService service, string userId, CancellationToken cancellationToken)
    {
        FeatureInstanceModule.TryGetApi(out IFeatureInstanceService? schedule);
        return PostAuthInitializationRunner.RunAsync(service, schedule, s_featureInstanceAssociationCache!, userId, cancellationToken);
    }
}
