using Engine;
using Grpc.Core;
using Quelto.Norvek;
using Quelto.Norvek.Internal;

namespace Backend.Tests.Client;

/// <summary>The clients that read and write what belongs to players, releases and configuration.</summary>
public sealed class ClientTests : IDisposable
{
    readonly ClientWorld world = new(true);
    readonly GrpcPlayerProfileClient profiles = new();
    readonly GrpcPresenceClient presence = new();
    readonly GrpcUserClient users = new();
    readonly GrpcQueltoTuneClient tune = new();
    readonly GrpcUpdateCheckClient releases = new();

    public ClientTests()
    {
        world.Server.RegisterClient<IPlayerProfileClient>(profiles);
        world.Server.RegisterClient<IPresenceClient>(presence);
        world.Server.RegisterClient<IUserClient>(users);
        world.Server.RegisterClient<IQueltoTuneClient>(tune);
        world.Server.RegisterClient<IUpdateCheckClient>(releases);
        world.Connect();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Profiles_show_what_their_players_wrote_and_whether_they_are_there()
    {
        string other = world.SignIn("device B").UserId!, own = world.SignIn("device A").UserId!;
        UpdatePlayerProfileResponse answer = world.Await(profiles.UpdatePlayerProfileAsync("Ada", "3", null, "DE", null, ["gold", "first"]));
        Assert.Equal((UpdatePlayerProfileResult.Success, "Ada", "DE"), (answer.Result, answer.PlayerProfile!.DisplayName, answer.PlayerProfile.CountryCode));
        Assert.Equal(UpdatePlayerProfileResult.InvalidCountryCode,
            world.Await(profiles.UpdatePlayerProfileAsync(null, null, null, "Germany", null, null)).Result);
        world.Await(profiles.DebugUpdateBadgeAsync(own, 2, "spring", 1, 4));
        PresencePingResult ping = world.Await(presence.PresencePingAsync(PresenceStatus.InGame, new Dictionary<string, string> { ["map"] = "3" }, "phone"));
        Assert.Equal((PresenceInstallationMutexStatus.Ok, true), (ping.InstallationMutexStatus, ping.NextPingInSeconds > 0));
        Assert.Equal(PresenceInstallationMutexStatus.Conflict,
            world.Await(presence.PresencePingAsync((PresenceStatus)9, installationIdMutex: "tablet")).InstallationMutexStatus);

        PlayerData player = world.Await(profiles.GetPlayerProfileAsync())!;
        Assert.Equal((own, "3", 2, "spring", null), (player.Id, player.AvatarId, player.Badge!.BestInPosition, player.Badge.CampaignId, player.Guild));
        Assert.Equal(["gold", "first"], player.BadgeIds);
        Assert.Equal([own, other], world.Await(profiles.GetPlayerProfilesWithFallbackAsync([own, other, "nobody"])).Keys);
        Assert.Empty(world.Await(profiles.GetPlayerProfilesAsync(null)));
        Assert.Empty(world.Logged(LogLevel.Error));
    }

    [Fact]
    public void The_backend_remembers_with_what_a_player_came()
    {
        Assert.Null(users.UserId);
        string own = world.SignIn("device A").UserId!;
        world.Await(world.Api.OnSessionInitAsync());
        UserClientAttributes known = world.Await(users.GetUserClientAttributesAsync(users.UserId!));
        Assert.Equal((own, "android", Quelto.Plimsa.Core.Platform.PlatformUtils.Version),
            (known.UserId, known.Attributes!.Platform!.Platform, known.Attributes.Version!.Version));
        Assert.Equal(known.Attributes.Version.UpdatedUnix, world.Await(users.GetUserLastActiveTimeAsync(own)).LastActiveTimeUnix);
        Assert.Throws<ArgumentException>("userId", () => world.Await(users.GetUserLastActiveTimeAsync("")));
    }

    [Fact]
    public void A_configuration_without_a_document_of_its_own_falls_back()
    {
        world.SignIn("device A");
        Assert.Equal("{}", world.Await(tune.SetQueltoTuneConfigDebug("events", "{}")).Json);
        ConfigResponse found = world.Await(tune.GetQueltoTuneConfigWithFallback("events", "quest"));
        Assert.Equal(("events", "{}"), (found.Id, found.Json));
        Assert.Equal(StatusCode.NotFound, world.StatusOf(tune.GetQueltoTuneConfig("events", "quest")));
        Assert.Throws<ArgumentException>("id", () => world.Await(tune.GetQueltoTuneConfig("", "")));
    }

    [Fact]
    public void An_old_version_is_sent_to_its_update()
    {
        world.SignIn("device A");
        Assert.Equal(UpdateCheckAction.None, Check("1.9").Action);
        Assert.True(world.Await(releases.AddUpdateCheckRule(MobilePlatform.Android, "1.0", "1.9", UpdateCheckAction.Force)));
        Assert.Equal((UpdateCheckAction.Force, UpdateCheckAction.None), (Check("1.9").Action, Check("1.10").Action));
        Assert.Throws<ArgumentOutOfRangeException>("platform", () => world.Await(releases.UpdateCheck((MobilePlatform)7, "1.0")));
        Assert.Equal("1.5", world.Await(releases.UpdateCompetitiveEventsMinVersion("1.5")).MinVersionCompetitiveEvents);
        world.Await(releases.ResetCompetitiveEventsMinVersion());
        Assert.NotEqual("1.5", world.Await(releases.GetCompetitiveEventsMinVersion()).MinVersionCompetitiveEvents);

        OpenUrlUpdateCheckResolver resolver = new();
        Assert.Equal(UpdateCheckResolution.Block, world.Await(resolver.Resolve(Check("1.0"), default)));
        UpdateCheckResponse odd = new() { UpdateUrl = "file:///bin/sh", Action = UpdateCheckAction.Recommend };
        Assert.Equal(UpdateCheckResolution.Proceed, world.Await(resolver.Resolve(odd, default)));
        Assert.Equal(["https://example.org/new"], world.Host.OpenedPages.Select(page => page.AbsoluteUri));
        Assert.Single(world.Logged(LogLevel.Warning));
        Assert.True(world.Await(releases.RemoveUpdateCheckRule(MobilePlatform.Android, "1.0", "1.9", UpdateCheckAction.Force)));
        Assert.False(world.Await(releases.ClearAllUpdateCheckRules()));

        UpdateCheckResponse Check(string version) => world.Await(releases.UpdateCheck(MobilePlatform.Android, version));
    }

    [Fact]
    public void A_ping_that_its_caller_gave_up_is_a_cancellation()
    {
        using CancellationTokenSource over = new();
        over.Cancel();
        OperationCanceledException given = Assert.ThrowsAny<OperationCanceledException>(
            () => world.Await(presence.PresencePingAsync(PresenceStatus.Online, cancellationToken: over.Token)));
        Assert.IsType<RpcException>(given.InnerException);
    }
}
