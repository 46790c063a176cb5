/*
 * Follows the sign-in through restarts, faults, damaged files, dead connections, logouts and
 * resets. Each test has its own Home, which holds the server and the game's folder; one Player
 * after another on the same Home stands for restarts of the game. Faults are planted by call name
 * in home.Faults, and home.SignIns shows which way a sign-in went, by SessionRefresh with stored
 * tokens or by AuthenticateDevice. Tests of overlapping sign-ins hold the first one in an
 * OnPostAuthentication handler, act meanwhile, and then let it go.
 */
using Engine;
using Grpc.Core;
using Quelto.Norvek;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.SignIn;

public sealed class SignInTests : IDisposable
{
    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void A_session_outlives_restarts_of_both_sides_and_no_secret_is_logged()
    {
        const string talkative = Player.Quick + ", \"_enableTraceLogs\": true";
        // The server key is looked for in two forms: as it is, and as Base64 with a colon behind
        // it, the way HTTP basic authentication would send it as a user name without a password.
        List<string> log = [], secrets = [Home.Key, Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(Home.Key + ":"))];
        string first, second, third;
        using (Player player = new(home, talkative))
        {
            first = player.SignIn();
            player.Await(NorvekPackage.AccountService!.UpdateDisplayNameAsync("Nova"));
            Keep(player);
        }
        home.StopServer();
        home.StartServer();
        using (Player player = new(home, talkative))
        {
            second = player.SignIn();
            Assert.Equal("Nova", player.Await(NorvekPackage.AccountService!.GetCurrentAccountAsync()).User!.DisplayName);
            player.Settle();
            // The server goes away under a player who is signed in. The same call must work again
            // afterwards, and the list of sign-ins below shows that it took no new one.
            home.StopServer();
            home.StartServer();
            Assert.Equal("Nova", player.Await(NorvekPackage.AccountService!.GetCurrentAccountAsync()).User!.DisplayName);
            // Drops the stored tokens, so the third start has to sign in with the device, yet must
            // arrive at the same account.
            player.Await(player.Api.LogoutAsync(false));
            Keep(player);
        }
        using (Player player = new(home, talkative))
        {
            third = player.SignIn();
            Keep(player);
        }
        Assert.Equal((first, first), (second, third));
        // First start, restart with stored tokens, start after the logout. Each recorded call is
        // cut at spaces, colons and slashes to find the bare method name.
        Assert.Equal(["AuthenticateDevice", "SessionRefresh", "AuthenticateDevice"], home.SignIns.Select(call => call.Split(' ', ':', '/').First(part =>
            part is "AuthenticateDevice" or "SessionRefresh")));
        foreach (string secret in secrets) Assert.DoesNotContain(log, line => line.Contains(secret));

        void Keep(Player player)
        {
            // Lets background work write its last lines before the log is copied.
            player.Settle();
            Assert.Empty(player.Logged(LogLevel.Error));
            log.AddRange(player.Lines.Select(line => line.Text));
            IKeychainService keychain = QueltoPlimsaServices.Get<IKeychainService>();
            // After a logout the tokens are gone. A blank entry must not get into the list, as
            // every line contains the empty string and the search would fail.
            secrets.AddRange(new[] { keychain.GetString("norvek.token"), keychain.GetString("norvek.refresh_token"), player.Api.AuthToken ?? "" }
                .Where(secret => secret != ""));
            secrets.Add(QueltoPlimsaServices.Get<Quelto.Identity.IIdentityService>().GetStickyId()!);
        }
    }

    /// <summary>The device's own account would take the place of the player's, and with it his progress.</summary>
    [Fact]
    public void A_bad_line_at_the_start_costs_nobody_his_account()
    {
        string own, other;
        using (Player player = new(home))
        {
            own = player.SignIn();
            Session session = player.Await(player.Api.AuthenticateWithPlatformAsync(home.PlatformCode("Ada")));
            // Having Ada's session does not yet change who is signed in.
            Assert.Equal(own, player.Api.UserId);
            player.Await(player.Api.LogoutAsync(false));
            // Saved after the logout, which would otherwise clear it. From here on the stored
            // tokens belong to Ada's account while the device still belongs to the first one, so
            // the two ways to sign in lead to different users.
            player.Api.SaveSessionInfo(session);
            other = player.Api.UserId!;
            player.Settle();
        }
        Assert.NotEqual(own, other);
        // Three failures are retried within one InitializeAsync, as SignIn awaits only one. The id
        // proves that the client stayed with the stored tokens and did not turn to the device.
        home.Faults.Fail("SessionRefresh", 3);
        using (Player player = new(home))
        {
            Assert.Equal(other, player.SignIn());
            Assert.Empty(player.Logged(LogLevel.Error));
        }
        // More failures than one start tries: it has to end as a failed connection, not as another
        // account.
        home.Faults.Fail("SessionRefresh", 99);
        using (Player player = new(home)) Assert.Equal(NorvekInitResult.ConnectionFailed, player.Await(player.Api.InitializeAsync()).Result);
        // As long as the game has another server key than the server.
        home.Faults.Fail("SessionRefresh", 99, StatusCode.Unauthenticated);
        // With both ways refused the start fails as a whole, but the stored session must outlive
        // that: the loop below still finds Ada's account.
        home.Faults.Fail("AuthenticateDevice", 99, StatusCode.Unauthenticated);
        using (Player player = new(home)) Assert.Equal(NorvekInitResult.AuthenticationFailed, player.Await(player.Api.InitializeAsync()).Result);
        // Takes the fault away again. From here a wrong turn to the device would succeed, and be
        // seen by its id.
        home.Faults.Fail("AuthenticateDevice", 0);
        foreach (StatusCode status in (StatusCode[])[StatusCode.Internal, StatusCode.ResourceExhausted, StatusCode.Unimplemented, StatusCode.PermissionDenied])
        {
            home.Faults.Fail("SessionRefresh", 1, status);
            using Player player = new(home);
            // The status stands on both sides only to be named in the message when the ids differ.
            Assert.Equal((status, other), (status, player.SignIn()));
        }
    }

    /// <summary>
    /// Tokens of 59 days are refreshed, those of 61 are left alone and the device signs in. A time
    /// that is no number, or is -1, counts as too old. The id is the same either way, as both ways
    /// lead to the device's account.
    /// </summary>
    [Theory]
    [InlineData(59, null, "SessionRefresh")]
    [InlineData(61, null, "AuthenticateDevice")]
    [InlineData(0, "abc", "AuthenticateDevice")]
    [InlineData(0, "-1", "AuthenticateDevice")]
    public void Old_tokens_are_tried_for_sixty_days(int days, string? writtenAt, string expected)
    {
        string id = SignInOnce(), at = writtenAt ?? DateTime.UtcNow.AddDays(-days).ToBinary().ToString();
        using Player player = new(home);
        // The keychain belongs to the services of the new player, so the time is changed after he
        // is built and before he signs in.
        QueltoPlimsaServices.Get<IKeychainService>().SetString("norvek.token_created_at", at);
        Assert.Equal(id, player.SignIn());
        // The first entry is SignInOnce's own sign-in. Exactly one may follow: old tokens are not
        // even tried.
        Assert.Contains(expected, Assert.Single(home.SignIns[1..]));
    }

    [Fact]
    public void Tokens_that_the_server_refuses_make_way_for_the_devices_own()
    {
        string id = SignInOnce();
        using Player player = new(home);
        // Only the refresh token is spoilt and its age stays good, so the client does send it and
        // is refused by the server.
        QueltoPlimsaServices.Get<IKeychainService>().SetString("norvek.refresh_token", "made up");
        Assert.Equal(id, player.SignIn());
        // A refusal that the device's own sign-in makes good is worth one warning and no error.
        Assert.Single(player.Logged(LogLevel.Warning), static line => line.Contains("Stored refresh token was rejected (unknown or expired refresh token)"));
        Assert.Empty(player.Logged(LogLevel.Error));
    }

    [Theory]
    [InlineData("keychain.dat", true)]
    [InlineData("preferences.json", true)]
    [InlineData("quelto_identity.json", true)]
    [InlineData("keychain.dat quelto_identity.json", false)]
    public void One_damaged_file_costs_nobody_his_account(string files, bool isSame)
    {
        string id = SignInOnce();
        // Every named file is replaced by the beginning of a JSON text that breaks off. The last
        // row shows that the account is lost only with the keychain and the identity file
        // together; either of them alone is enough to find it again.
        foreach (string file in files.Split(' ')) File.WriteAllText(Path.Combine(home.GameFolder, file), "{\"norv");
        using Player player = new(home);
        Assert.Equal(isSame, player.SignIn() == id);
        // What was encrypted with a lost key is lost, and the log says so.
        Assert.All(player.Logged(LogLevel.Error), static line => Assert.StartsWith("CloudStorageLogger", line));
    }

    [Fact]
    public void A_link_that_dies_in_the_middle_of_the_sign_in_delays_it_only()
    {
        using Client.SilentLink link = new(new Uri(home.Address).Port);
        using Player player = new(home, address: link.Address, pingSeconds: 1);
        // Cuts the link at the moment the sign-in says it is about to ask, so that the request
        // gets no answer. Once the start is finished nothing is cut any more.
        Log.Written += (_, line) =>
        {
            if (line.Contains("Authenticating with device ID") && !player.Api.IsInitFinished) link.Cut();
        };
        List<string> failures = [];
        player.Events.OnAuthenticationFailed += failure =>
        {
            // The failure is the sign that the dead link was noticed, and only then is it mended.
            // The next try within the same InitializeAsync must succeed, so exactly one failure is
            // heard. The ping of one second keeps the wait for it short.
            failures.Add(failure);
            link.Mend();
        };
        player.SignIn();
        Assert.Single(failures);
        Assert.Empty(player.Logged(LogLevel.Error));
    }

    [Fact]
    public void A_server_that_comes_back_after_half_a_minute_is_found()
    {
        FakeTimeProvider clock = new(Home.Morning);
        DateTimeOffset start = clock.GetUtcNow();
        using Player player = new(home, "\"_maxAuthRetries\": 3", clock);
        // Both the check for the server and the sign-in itself fail until the clock has moved by
        // 30 seconds.
        home.Faults.Fail("Echo", 999);
        home.Faults.Fail("AuthenticateDevice", 999);
        // The game asks again each time.
        NorvekInitEventArgs result;
        do result = player.Await(Run(player.Api.InitializeAsync()));
        while (!result.IsSuccess);
        // Success before 30 seconds is impossible. The upper bound limits how far the pauses
        // between tries may grow: the server must be found within 40 seconds of its return.
        Assert.InRange((clock.GetUtcNow() - start).TotalSeconds, 30, 70);
        Assert.Empty(player.Logged(LogLevel.Error));

        async Task<NorvekInitEventArgs> Run(Task<NorvekInitEventArgs> task)
        {
            while (!task.IsCompleted)
            {
                // Real time for the client to take up its next step; the fake clock then moves by
                // half a second. So 30 seconds of waiting pass in 60 rounds.
                await Task.Delay(5);
                clock.Advance(TimeSpan.FromSeconds(0.5));
                if ((clock.GetUtcNow() - start).TotalSeconds < 30) continue;
                home.Faults.Fail("Echo", 0);
                home.Faults.Fail("AuthenticateDevice", 0);
            }
            return await task;
        }
    }

    [Fact]
    public void Who_logs_out_during_a_sign_in_hears_no_more_of_it()
    {
        using Player player = new(home);
        TaskCompletionSource synced = new();
        List<string> completed = [];
        // Holds the sign-in open after the server has accepted the player and before it is
        // reported as completed.
        player.Events.OnPostAuthentication += (_, _) => synced.Task;
        player.Events.OnAuthenticationCompleted += (userId, _) => completed.Add(userId);
        Task<NorvekInitEventArgs> first = player.Api.InitializeAsync();
        player.WaitFor(() => player.Api.IsUserAuthenticated);
        string old = player.Api.UserId!;
        // Also gives up the device's identity, so the next sign-in creates another account and the
        // ids can tell the two apart.
        player.Await(player.Api.LogoutAsync(true, resetDeviceIdentity: true));
        Assert.Equal((false, null, null), (player.Api.IsInitFinished, player.Api.UserId, player.Api.LastInitResult));

        Task<NorvekInitEventArgs> second = player.Api.InitializeAsync();
        // Lets the second sign-in begin while the first still hangs in its handler; the next line
        // then sets both free.
        player.Host.Frame();
        synced.SetResult();
        string fresh = player.Await(second).UserId!;
        Assert.Equal(NorvekInitResult.Cancelled, player.Await(first).Result);
        Assert.NotEqual(old, fresh);
        // The first sign-in ends as cancelled and raises no completed event, nor may its late end
        // overwrite the last result.
        Assert.Equal([fresh], completed);
        Assert.Equal(fresh, player.Api.LastInitResult!.UserId);
    }

    [Fact]
    public void Who_never_says_good_bye_holds_up_a_sign_out_for_five_seconds()
    {
        FakeTimeProvider clock = new(Home.Morning);
        using Player player = new(home, clock: clock);
        player.SignIn();
        player.Settle();
        // Each call gives a task that nobody will complete, so only the time limit can end the
        // wait.
        player.Events.OnPreLogout += static _ => new TaskCompletionSource().Task;
        Task end = player.Api.LogoutAsync(false);
        // At 4.9 seconds the logout still waits; the last tenth makes it five and must end it.
        clock.Advance(TimeSpan.FromSeconds(4.9));
        player.Host.Run(1);
        Assert.False(end.IsCompleted);
        clock.Advance(TimeSpan.FromSeconds(0.1));
        player.Await(end);
        Assert.False(player.Api.IsUserAuthenticated);
    }

    [Fact]
    public void A_reset_during_a_sign_in_begins_it_anew()
    {
        using Player player = new(home);
        TaskCompletionSource synced = new();
        player.Events.OnPostAuthentication += (_, _) => synced.Task;
        Task<NorvekInitEventArgs> first = player.Api.InitializeAsync();
        player.WaitFor(() => player.Api.IsUserAuthenticated);
        // As with the logout above, but the player stays who he is: the new attempt succeeds, and
        // the old one must end as cancelled and not share that success.
        player.Api.Reset();
        Task<NorvekInitEventArgs> second = player.Api.InitializeAsync();
        player.Host.Frame();
        synced.SetResult();
        Assert.Equal((NorvekInitResult.Success, NorvekInitResult.Cancelled), (player.Await(second).Result, player.Await(first).Result));
        player.Settle();
    }

    [Fact]
    public void Who_has_a_session_is_signed_in_only_once_the_server_has_said_so()
    {
        using Player player = new(home);
        player.SignIn();
        player.Api.Reset();
        int signIns = 0;
        // Attached after the first sign-in, so it counts only what comes after the reset.
        player.Events.OnPostAuthentication += (_, _) => Task.FromResult(signIns++);
        home.StopServer();
        // The stored session alone is not enough. Both tries fail while the server is away, and
        // neither may run the handler.
        for (int tries = 0; tries < 2; tries++) Assert.Equal(NorvekInitResult.ConnectionFailed, player.Await(player.Api.InitializeAsync()).Result);
        home.StartServer();
        // Without this the sign-in could meet a connection that has not yet come back.
        player.WaitForServer();
        player.SignIn();
        Assert.Equal(1, signIns);
    }

    [Fact]
    public void Everybody_hears_of_a_sign_in_in_its_order()
    {
        using Player player = new(home);
        List<string> heard = [];
        // The throwing handlers stand before those that note something, which shows that one bad
        // handler does not keep the event from the others.
        player.Events.OnAuthenticationFailed += _ => throw new InvalidOperationException("planted");
        player.Events.OnInitFinished += () => throw new InvalidOperationException("planted");
        player.Events.OnAuthenticationFailed += error => heard.Add("failed");
        player.Events.OnInitFinished += () => heard.Add("finished");
        player.Events.OnPostAuthentication += async (_, recovered) =>
        {
            // The delay shows that the handlers are awaited: "post" must still come before
            // "completed".
            await Task.Delay(20);
            heard.Add("post " + recovered);
        };
        player.Events.OnPostAuthentication += (_, _) => throw new InvalidOperationException("planted");
        player.Events.OnAuthenticationCompleted += (_, _) => throw new InvalidOperationException("planted");
        player.Events.OnAuthenticationCompleted += (_, recovered) => heard.Add("completed " + recovered);
        player.Api.SubscribeOnInitCompleted(result => heard.Add("result " + result.Result));
        home.Faults.Fail("AuthenticateDevice", 2);
        Task<NorvekInitEventArgs> one = player.Api.InitializeAsync(), two = player.Api.InitializeAsync();
        // A second call during a sign-in gets the same task and starts nothing of its own.
        Assert.Same(one, two);
        player.Await(one);
        player.SignIn();
        Assert.Equal("failed finished failed post False completed False result Success", string.Join(' ', heard));
        // Who subscribes when the result is already there is called at once, before the method
        // returns.
        player.Api.SubscribeOnInitCompleted(result => heard.Add("late"));
        Assert.Equal("late", heard[^1]);
        // Two for the two failures, and one each for finished, post and completed: every exception
        // is logged, none is lost.
        Assert.Equal(5, player.Logged(LogLevel.Error).Count(line => line.Contains("planted")));
    }

    string SignInOnce()
    {
        using Player player = new(home);
        string id = player.SignIn();
        // Lets work end that nobody awaits before the player is disposed, so the next one on this
        // Home finds the files complete.
        player.Settle();
        return id;
    }
}
