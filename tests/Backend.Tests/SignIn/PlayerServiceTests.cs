/*
 * Checks presence pings, cached profiles and user attributes against the server that Home runs.
 * The tests that need it build a Player, sign in, and judge by what a service returns and by how
 * many calls of a name stand in home.Calls. Time moves by hand where it matters: PingClock counts
 * the pauses between pings, and a plain fake clock makes cached profiles old. Two smaller tests
 * need no server, one for the delay between pings and one for shared requests.
 */
using Engine;
using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;

namespace Backend.Tests.SignIn;

/// <summary>What the game asks and tells about players while one is signed in.</summary>
public sealed class PlayerServiceTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case sees the accounts,
    /// calls or planted faults of another.
    /// </summary>
    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void A_player_counts_as_there_from_his_sign_in_to_his_logout()
    {
        PingClock clock = new();
        using Player player = new(home, "\"_enableAutoPresence\": true", clock);
        IPresenceService presence = QueltoPlimsaServices.Get<IPresenceService>();
        // Before the sign-in a ping is turned down with an error code, not with an exception.
        Assert.Equal(PresenceError.NotReady, player.Await(presence.PingNowAsync(PresenceStatus.InLobby)).Error.Code);
        string id = player.SignIn();
        WaitForPings(1);
        // The pause is 28 seconds: after 27 there is still one ping, and the 28th second brings
        // the second.
        clock.Advance(TimeSpan.FromSeconds(27));
        Assert.Equal(1, Pings());
        clock.Advance(TimeSpan.FromSeconds(1));
        WaitForPings(2);
        presence.Ping(PresenceStatus.InGame, new Dictionary<string, string> { ["map"] = "3" });
        clock.Advance(PingClock.Pause);
        WaitForPings(3);
        PlayerData own = player.Await(NorvekPackage.PlayerProfileService.GetPlayerProfileAsync())!;
        // The status and the metadata given to Ping must come back in the player's own profile, so
        // they did reach the server.
        Assert.Equal((id, PresenceStatus.InGame, "3"), (own.Id, own.Presence!.Status, own.Presence.Metadata!["map"]));
        home.Faults.Fail("PresencePing");
        Assert.Equal(PresenceError.RequestFailed, player.Await(presence.PingNowAsync(PresenceStatus.InGame)).Error.Code);

        // Taken after the failed ping, so that one is in the number already. The logout and the
        // 300 seconds after it may add one call between them; pings that went on every 28 seconds
        // would add about ten.
        int before = Pings();
        player.Await(player.Api.LogoutAsync(false));
        clock.Advance(TimeSpan.FromSeconds(300));
        Assert.Equal(before + 1, Pings());
        Assert.Empty(player.Logged(LogLevel.Error));

        // He has had his answer, and pauses.
        void WaitForPings(int count)
        {
            // A ping is over only when the next pause has begun. To advance the clock earlier
            // would move it before the timer exists, and the ping waited for would not come.
            player.WaitFor(() => clock.Pauses == count);
            Assert.Equal(count, Pings());
        }

        int Pings()
        {
            // One that goes out now comes to the server before this does.
            player.Await(player.Api.IsServerReachableAsync());
            // Counts every call whose text has the name in it, failed ones too.
            return home.Calls.Count(static call => call.Contains("PresencePing"));
        }
    }

    /// <summary>
    /// A hint of 30 gives 28 seconds, a little less than asked. A hint of 2 still leaves one
    /// second, 600 is cut to 60, and 0 stands for no hint and gives 20.
    /// </summary>
    [Theory]
    [InlineData(0, 20), InlineData(2, 1), InlineData(30, 28), InlineData(600, 60)]
    public void The_server_says_how_often_it_wants_to_hear(long hint, int seconds) =>
        Assert.Equal(seconds, PresenceService.NextDelay(hint).TotalSeconds);

    /// <summary>Whoever asks again as soon as he has heard of a failure.</summary>
    [Fact]
    public async Task Nobody_gets_an_answer_that_was_old_when_he_asked()
    {
        // Each round fails once and asks again at once under the same key. A failure kept too long
        // would break the second call, and a kept success would break the next round's
        // ThrowsAsync. Fifty rounds give a badly timed removal a chance to show.
        SharedRequests<int> requests = new();
        for (int i = 0; i < 50; i++)
        {
            await Assert.ThrowsAsync<InvalidOperationException>(() => requests.Get("one", static _ => Task.FromException<int>(new InvalidOperationException("planted")), default));
            Assert.Equal(i, await requests.Get("one", _ => Task.FromResult(i), default));
        }
    }

    [Fact]
    public void Profiles_are_asked_for_once_until_they_are_old()
    {
        FakeTimeProvider clock = new(Home.Morning);
        using Player player = new(home, Player.Quick, clock);
        string id = player.SignIn();
        IPlayerProfileService profiles = NorvekPackage.PlayerProfileService;
        // Two calls while the first is under way share one task, hence one request.
        Assert.Same(profiles.GetPlayerProfileAsync(), profiles.GetPlayerProfileAsync());
        player.Await(profiles.GetPlayerProfileAsync());
        Assert.Equal(1, Calls("GetPlayerProfile:"));

        // The same two users in another order must share one request. The unknown one is left out
        // of the result, and the single lookup after it shows that his absence is remembered as
        // well: the count stays at 1.
        Task<Dictionary<string, PlayerData>> one = profiles.GetPlayerProfilesForUsersAsync([id, "nobody"]);
        Task<Dictionary<string, PlayerData>> two = profiles.GetPlayerProfilesForUsersAsync(["nobody", id]);
        Assert.Equal([id], player.Await(one).Keys);
        Assert.Equal([id], player.Await(two).Keys);
        Assert.Null(player.Await(profiles.GetPlayerProfileForUserAsync("nobody")));
        Assert.Equal(1, Calls("WithFallback"));
        // 301 seconds make the entry too old, so the next lookup goes to the server.
        clock.Advance(TimeSpan.FromSeconds(301));
        Assert.Equal(id, player.Await(profiles.GetPlayerProfileForUserAsync(id))!.Id);
        Assert.Equal(2, Calls("WithFallback"));

        Assert.Equal(UpdatePlayerProfileResult.InvalidCountryCode, player.Await(profiles.UpdatePlayerProfileAsync(countryCode: "Germany")).Result);
        // The refused country code has left the cached profile as it was.
        Assert.Equal("", player.Await(profiles.GetPlayerProfileAsync())!.CountryCode);
        player.Await(profiles.UpdatePlayerProfileAsync(countryCode: "DE"));
        Assert.Equal("DE", player.Await(profiles.GetPlayerProfileAsync())!.CountryCode);
        // The own profile was fetched once in all, so the new country code was read without
        // another fetch.
        Assert.Equal(1, Calls("GetPlayerProfile:"));

        profiles.Dispose();
        Assert.Throws<ObjectDisposedException>(() => player.Await(profiles.GetPlayerProfileAsync()));

        int Calls(string name) => home.Calls.Count(call => call.Contains(name));
    }

    [Fact]
    public void Nobody_sees_the_profile_of_the_player_before_him()
    {
        using Player player = new(home);
        string first = player.SignIn();
        // Fills the cache with the first player's profile; without this the checks below could not
        // catch a stale one.
        Assert.Equal(first, Own());
        Session other = player.Await(player.Api.AuthenticateWithPlatformAsync(home.PlatformCode("Ada")));
        // Signing in on the platform only returns a session. Saving it is what makes the next
        // sign-in use Ada's account.
        player.Api.SaveSessionInfo(other);
        player.Await(player.Api.StartAuthentificationForDevice());
        Assert.Equal((other.UserId, other.UserId), (player.Api.UserId, Own()));
        player.Await(player.Api.LogoutAsync(false));
        player.SignIn();
        Assert.Equal(first, Own());

        string Own() => player.Await(NorvekPackage.PlayerProfileService.GetPlayerProfileAsync())!.Id!;
    }

    /// <summary>He has signed out, or changed it once more.</summary>
    [Fact]
    public void A_changed_profile_that_comes_late_is_nobodys()
    {
        using Player player = new(home);
        player.SignIn();
        IPlayerProfileService profiles = NorvekPackage.PlayerProfileService;
        Task<UpdatePlayerProfileResponse> late = profiles.UpdatePlayerProfileAsync(countryCode: "DE");
        // Cleared while the update is still awaited. Its answer must not fill the cache again, so
        // the next read has to ask the server, which the recorded call proves.
        profiles.ClearCache();
        player.Await(late);
        player.Await(profiles.GetPlayerProfileAsync());
        Assert.Contains(home.Calls, static call => call.Contains("GetPlayerProfile:"));
    }

    [Fact]
    public void The_backend_tells_of_a_players_last_visit()
    {
        using Player player = new(home);
        UserService users = new(QueltoPlimsaServices.Get<INorvekServer>());
        Assert.Throws<InvalidOperationException>(() => player.Await(users.GetCurrentUserAttributesAsync()));
        Assert.Throws<ArgumentException>("userId", () => player.Await(users.GetLastActiveTimeAsync("")));
        string id = player.SignIn();
        // The sign-in starts work that nobody awaits; the attributes are asked for when that is
        // done.
        player.Settle();
        Assert.Equal("android", player.Await(users.GetCurrentUserAttributesAsync()).Attributes!.Platform!.Platform);
        Assert.True(player.Await(users.GetLastActiveTimeAsync(id)).LastActiveTimeUnix > 0);
    }

    /// <summary>
    /// Counts the timers that are set for exactly one pause, so a test can tell when the next ping
    /// is scheduled. Other timers run on this clock too and are not counted.
    /// </summary>
    sealed class PingClock() : FakeTimeProvider(Home.Morning)
    {
        /// <summary>As the server asks for it.</summary>
        public static readonly TimeSpan Pause = TimeSpan.FromSeconds(28);

        int pauses;

        public int Pauses => pauses;

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            // The timer comes first and the count second: who sees the new count can advance the
            // clock and be sure that the timer fires.
            ITimer timer = base.CreateTimer(callback, state, dueTime, period);
            if (dueTime == Pause) Interlocked.Increment(ref pauses);
            return timer;
        }
    }
}
