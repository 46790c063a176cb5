/*
 * Checks what a player can change about himself and what a second player then sees of him. The
 * base class signs in the player under test as session, and other is the onlooker whose headers go
 * with the questions about profile, presence and installation. Update and Ping always act for
 * session. Presence and timestamps follow the server's clock, which the tests move with
 * server.Pass.
 */
using Grpc.Core;
using Norvek.Protobuf;
using Result = Norvek.Protobuf.UpdatePlayerProfileResp.Types.UpdatePlayerProfileResult;

namespace Backend.Tests.Server;

public sealed class PlayerTests : SignedInTests
{
    Session other = null!;

    public override async Task InitializeAsync()
    {
        // The base must come first, since it starts the server that device B signs in to.
        await base.InitializeAsync();
        other = server.SignInDevice("device B");
    }

    UserService.UserServiceClient Users => new(server.Invoker);

    [Fact]
    public void An_update_changes_the_fields_that_it_names_or_none()
    {
        Assert.Equal(Result.Success, Update(new() { DisplayName = "Nova", CountryCode = "DE", BadgeIds = { "first", "second" } }).Result);
        // The frame is valid company for a bad name: that FrameId is still empty below shows that
        // a refused update saves none of its fields.
        Assert.Equal(Result.InvalidDisplayName, Update(new() { DisplayName = "", FrameId = "gold" }).Result);
        Assert.Equal(Result.InvalidCountryCode, Update(new() { DisplayName = "Mira", CountryCode = "de" }).Result);
        // An empty country that is sent clears DE, whereas the name and badges, which aren't sent,
        // stay. The name is still Nova, so Mira went down with the lower-case country code.
        PlayerData seen = Update(new() { CountryCode = "" }).PlayerProfile;
        Assert.Equal(("Nova", "", ""), (seen.DisplayName, seen.CountryCode, seen.FrameId));
        Assert.Equal(["first", "second"], seen.BadgeIds);
        Assert.Equal("Nova", server.Accounts.GetAccount(new(), TestServer.Of(session)).User.DisplayName);
    }

    [Fact]
    public void Others_see_who_plays_until_the_next_ping_is_late()
    {
        // Assert.Single in Seen relies on the unknown user being left out of the answer rather
        // than returned empty.
        GetPlayerProfilesReq both = new() { UserIds = { session.UserId, "nobody" } };
        Assert.False(Seen().Online);
        PresencePingResp answer = Ping("phone", PresenceStatus.InGame);
        Assert.Equal((30, PresenceInstallationMutexStatus.InstallationMutexStatusOk), (answer.NextPingInSecs, answer.InstallationMutexStatus));
        Assert.Equal((true, PresenceStatus.InGame, "3"), (Seen().Online, Seen().Presence.Status, Seen().Presence.Metadata["chapter"]));
        // The phone's ping is still good, so a second installation of the same player is told of a
        // conflict.
        Assert.Equal(PresenceInstallationMutexStatus.InstallationMutexStatusConflict, Ping("tablet", PresenceStatus.Online).InstallationMutexStatus);
        // The promised 30 seconds are the limit itself: once they have passed in full, the player
        // is offline and the tablet can take the phone's place.
        server.Pass(TimeSpan.FromSeconds(30));
        Assert.False(Seen().Online);
        Assert.Equal(PresenceInstallationMutexStatus.InstallationMutexStatusOk, Ping("tablet", PresenceStatus.Online).InstallationMutexStatus);
        // An offline ping ends the presence at once, without waiting for the 30 seconds.
        Ping("tablet", PresenceStatus.Offline);
        Assert.False(Seen().Online);

        PlayerData Seen() => Assert.Single(server.Profiles.GetPlayerProfilesWithFallback(both, TestServer.Of(other)).PlayerProfiles).Value;
    }

    [Fact]
    public void A_users_installation_tells_since_when_it_is_as_it_is()
    {
        Assert.Null(Attributes().Version);
        Start("1.0");
        ClientAttributes first = Attributes();
        server.Pass(TimeSpan.FromHours(1));
        Start("1.0");
        // The whole message is equal an hour later, so reporting the same version again moves no
        // timestamp.
        Assert.Equal(first, Attributes());
        Start("1.1");
        ClientAttributes later = Attributes();
        Assert.Equal(first.Platform, later.Platform);
        // Only the version changed, one hour after the first start: its time is 3600 seconds
        // later, while the platform keeps its old one.
        Assert.Equal(("1.1", first.Version.UpdatedUnix + 3600), (later.Version.Version, later.Version.UpdatedUnix));
        Assert.Equal(later.Version.UpdatedUnix, Users.GetUserLastActiveTime(new() { UserId = session.UserId }, TestServer.Of(other)).LastActiveTimeUnix);
        Assert.Equal(StatusCode.NotFound, TestServer.StatusOf(() => Users.GetUserLastActiveTime(new() { UserId = "nobody" }, TestServer.Of(other))));

        ClientAttributes Attributes() => Users.GetUserClientAttributes(new() { UserId = session.UserId }, TestServer.Of(other)).ClientAttributes;
        void Start(string version) => server.SignIn.OnSessionInit(new() { Platform = "android", Version = version }, TestServer.Of(session));
    }

    [Fact]
    public async Task A_tester_gives_a_badge()
    {
        await server.Restart(debug: true);
        Badge badge = new() { BestPosition = 3, Counter = 2, CampaignId = "spring", Tier = 1 };
        UpdatePlayerProfileBadgeReq given = new() { UserId = session.UserId, BestPosition = 3, Counter = 2, CampaignId = "spring", Tier = 1 };
        // The headers name the giver and UserId the receiver, so on a debug server one player can
        // set another's badge.
        server.Profiles.DebugUpdateBadge(given, TestServer.Of(other));
        Assert.Equal(badge, server.Profiles.GetPlayerProfile(new(), TestServer.Of(session)).PlayerProfile.Badge);
    }

    UpdatePlayerProfileResp Update(UpdatePlayerProfileReq request) => server.Profiles.UpdatePlayerProfile(request, TestServer.Of(session));

    PresencePingResp Ping(string installation, PresenceStatus status) => new Presence.PresenceClient(server.Invoker).PresencePing(
        new() { InstallationIdMutex = installation, Status = status, Metadata = { ["chapter"] = "3" } }, TestServer.Of(session));
}
