/*
 * Checks when the modules register their services, what they do at a sign-in, and that a hanging
 * one can't block it. The first test runs once for each entry of Modules, which holds a module's
 * static methods as delegates so that one test can serve them all. It changes the settings in the
 * player's resources and starts the module again after each change. The second test puts
 * SilentSchedule in the place of the schedule service and moves the fake clock until the wait is
 * given up.
 */
using Backend.Tests.SignIn;
using Engine;
using Quelto.Norvek.DailyRewards;
using Quelto.Norvek.DailyRewards.Settings;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.LavaQuest.Settings;
using Quelto.Norvek.Services;
using Quelto.Norvek.StreakTournament;
using Quelto.Norvek.StreakTournament.Settings;
using Quelto.Plimsa.Core;

namespace Backend.Tests.LiveOps;

/// <summary>How the modules of the live events start, follow the sign-ins, and end.</summary>
public sealed class ModuleTests : IDisposable
{
    /// <summary>A live event's module, its settings and whether its service is there.</summary>
    sealed record Module(string Settings, Action ForgetSettings, Action Initialize, Func<Task> Shutdown, Func<bool> IsThere);

    /// <summary>
    /// The keys are also the beginnings of the modules' log lines, by which the test finds them.
    /// </summary>
    static readonly Dictionary<string, Module> Modules = new()
    {
        ["DailyRewards"] = new("DailyRewardsSettings", DailyRewardsSettingsAsset.ClearCache, DailyRewardsModule.Initialize, DailyRewardsModule.Shutdown,
            QueltoPlimsaServices.IsRegistered<IDailyRewardsService>),
        ["LavaQuest"] = new("LavaQuestSettings", LavaQuestSettingsAsset.ClearCache, LavaQuestModule.Initialize, LavaQuestModule.Shutdown,
            QueltoPlimsaServices.IsRegistered<ILavaQuestService>),
        ["StreakTournament"] = new("StreakTournamentSettings", StreakTournamentSettingsAsset.ClearCache, StreakTournamentModule.Initialize, StreakTournamentModule.Shutdown,
            QueltoPlimsaServices.IsRegistered<IStreakTournamentService>),
    };

    readonly FakeTimeProvider clock = new(Home.Morning);
    readonly Home home;

    public ModuleTests() => home = new(clock: clock);

    public void Dispose() => home.Dispose();

    /// <summary>
    /// Hands over names and not the records, since a test runner can show and store a string but
    /// not delegates.
    /// </summary>
    public static TheoryData<string> Names => [.. Modules.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_module_starts_once_and_stays_out_when_its_settings_say_so(string name)
    {
        Module module = Modules[name];
        using Player player = new(home);
        // Creating the player has already started the modules, so the Initialize below is the
        // second one and must be skipped.
        Assert.True(module.IsThere());
        module.Initialize();
        Assert.Contains(player.Logged(LogLevel.Info), line => line.StartsWith(name) && line.EndsWith("Module already initialized, skipping"));
        // The service has to be gone before Restart, or Initialize would skip again and never look
        // at the new settings.
        player.Await(module.Shutdown());
        Assert.False(module.IsThere());

        // A disabled module registers nothing, so the next Restart needs no shutdown before it.
        Restart("""{"_enabled": false}""", false);
        // The service is there, but the sign-in must leave it alone, so no line about the step
        // after sign-in may appear.
        Restart("""{"_autoInitializeOnAuth": false}""", true);
        player.SignIn();
        Assert.DoesNotContain(player.Logged(LogLevel.Info), IsSignIn);
        player.Await(module.Shutdown());
        Restart("{}", true);
        player.Await(player.Api.LogoutAsync(false));
        player.SignIn();
        // The log covers the player's whole life. A single line therefore means that the first
        // sign-in left none and the second, with the default settings, exactly one.
        Assert.Single(player.Logged(LogLevel.Info), IsSignIn);

        bool IsSignIn(string line) => line.StartsWith(name) && line.Contains("Post-auth: ");

        void Restart(string settings, bool isThere)
        {
            // The order matters: the new text first, then the cached settings forgotten, then the
            // start that reads them.
            player.Resources[module.Settings] = settings;
            module.ForgetSettings();
            module.Initialize();
            Assert.Equal(isThere, module.IsThere());
        }
    }

    [Fact]
    public void A_live_event_that_never_answers_holds_up_nobody_for_long()
    {
        using Player player = new(home, clock: clock);
        IFeatureInstanceService real = FeatureInstanceModule.Api;
        SilentSchedule silent = new();
        QueltoPlimsaServices.Replace<IFeatureInstanceService>(silent);
        // Not awaited here, because it can't finish before the clock is moved.
        Task<NorvekInitEventArgs> signIn = player.Api.InitializeAsync();
        // The clock may move only once the module is waiting for the list. Moved earlier, it would
        // pass before the time limit began to run, and the sign-in would hang.
        player.WaitFor(() => silent.IsAsked);
        Assert.False(signIn.IsCompleted);
        clock.Advance(TimeSpan.FromSeconds(10));
        // The time limit costs the event its synchronisation and leaves a warning, but the sign-in
        // itself succeeds.
        Assert.True(player.Await(signIn).IsSuccess);
        Assert.Contains(player.Logged(LogLevel.Warning), line => line.Contains("Post-auth sync failed: System.TimeoutException"));

        // The next sign-in doesn't wait for the one that hangs.
        QueltoPlimsaServices.Replace(real);
        player.Await(DailyRewardsModule.InitializeAfterAuthenticationAsync(player.Api.UserId!));
        Assert.True(DailyRewardsModule.Api.IsInitialized);
    }

    sealed class SilentSchedule : IFeatureInstanceService
    {
        public bool IsAsked { get; private set; }
        public bool IsReady => true;

        public Task<FeatureInstanceListResult> List(CancellationToken cancellationToken = default)
        {
            IsAsked = true;
            // Nobody completes this task, and the cancellation token is ignored too, so only a
            // time limit on the caller's side ends the wait.
            return new TaskCompletionSource<FeatureInstanceListResult>().Task;
        }

        public void InvalidateListCache() { }

        public bool TryGetTiming(string? containerId, out FeatureInstanceTiming timing)
        {
            timing = default;
            return false;
        }
    }
}
