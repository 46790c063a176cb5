/*
 * Follows a session from sign-in through refresh to its end, and looks for secrets in what the
 * server stores. Calls made for a player carry his session's headers, while refreshing carries the
 * server key and names the refresh token in the request. Read and Refresh turn an attempt into its
 * status code, so a test can ask again and again whether a session still holds.
 */
using Grpc.Core;
using Norvek.Protobuf;

namespace Backend.Tests.Server;

public sealed class SessionTests : IAsyncLifetime
{
    readonly TestServer server = new();

    public Task InitializeAsync() => server.InitializeAsync();
    public Task DisposeAsync() => server.DisposeAsync();

    [Fact]
    public async Task A_player_comes_back_to_his_session_after_the_server_has_restarted()
    {
        Session first = server.SignInDevice("device A");
        server.Accounts.UpdateAccount(new() { DisplayName = "Nova" }, TestServer.Of(first));
        await server.Restart();
        // The token from before the restart is still accepted, so sessions must outlive the
        // process and not just the accounts.
        Assert.Equal("Nova", server.Accounts.GetAccount(new(), TestServer.Of(first)).User.DisplayName);

        Session second = server.SignIn.SessionRefresh(new() { Token = first.RefreshToken }, TestServer.ServerKey);
        Assert.Equal(first.UserId, second.UserId);
        Assert.Equal("Nova", server.Profiles.GetPlayerProfile(new(), TestServer.Of(second)).PlayerProfile.DisplayName);
        Assert.Equal(first.UserId, server.SignInDevice("device A").UserId);
        Assert.NotEqual(first.UserId, server.SignInDevice("device B").UserId);
    }

    [Fact]
    public void An_old_session_ends_when_the_new_one_is_first_used()
    {
        Session old = server.SignInDevice("device A");
        server.SignIn.SessionRefresh(new() { Token = old.RefreshToken }, TestServer.ServerKey); // The answer is lost.
        // The same refresh token works a second time because nobody has used the session from the
        // lost answer. Otherwise a player whose connection broke would be signed out.
        Session fresh = server.SignIn.SessionRefresh(new() { Token = old.RefreshToken }, TestServer.ServerKey);
        Assert.Equal(StatusCode.OK, Read(old));
        // This read is the first use of the new session and is what ends the old one. The read
        // before it had to come first.
        Assert.Equal(StatusCode.OK, Read(fresh));
        Assert.Equal(StatusCode.Unauthenticated, Read(old));
        Assert.Equal(StatusCode.Unauthenticated, Refresh(old));
    }

    [Fact]
    public void A_session_lives_as_long_as_it_is_used()
    {
        Session session = server.SignInDevice("device A");
        for (int month = 0; month < 3; month++)
        {
            // Three times 59 days make 177, far beyond the 60 that end an unused session, so each
            // read must start the time afresh.
            server.Pass(TimeSpan.FromDays(59));
            Assert.Equal(StatusCode.OK, Read(session));
        }
        server.Pass(TimeSpan.FromDays(60));
        Assert.Equal(StatusCode.Unauthenticated, Read(session));
        Assert.Equal(StatusCode.Unauthenticated, Refresh(session));
    }

    [Fact]
    public void No_secret_reaches_the_file_or_the_log()
    {
        Session session = server.SignInDevice("device A");
        server.LinkEmail(session, "nova@example.org", "correct horse");
        server.SignIn.AuthenticateEmailRequestCode(new() { Email = "nova@example.org" }, TestServer.ServerKey);
        string platformCode = server.PlatformCode("Nova");
        string kept = string.Join('\n', server.Log);
        // The server still has these files open, hence the shared access. Latin1 turns each byte
        // into one character, so plain text can be found even in binary files.
        foreach (string file in Directory.GetFiles(Path.GetDirectoryName(server.File)!))
        {
            using FileStream stream = new(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            using StreamReader reader = new(stream, System.Text.Encoding.Latin1);
            kept += reader.ReadToEnd();
        }
        // The address is meant to be found: it proves that the search sees stored data, without
        // which the check for secrets below would pass on nothing.
        Assert.Contains("nova@example.org", kept);
        Assert.All([session.Token, session.RefreshToken, "correct horse", server.LastMail!.Code, platformCode], secret => Assert.DoesNotContain(secret, kept));
    }

    /// <summary>
    /// Reading counts as using the session: it prolongs it, and ends the one it replaced.
    /// </summary>
    StatusCode Read(Session session) => TestServer.StatusOf(() => server.Accounts.GetAccount(new(), TestServer.Of(session)));

    StatusCode Refresh(Session session) =>
        TestServer.StatusOf(() => server.SignIn.SessionRefresh(new() { Token = session.RefreshToken }, TestServer.ServerKey));
}
