/*
 * Checks how an account is named, linked, merged and deleted, and which ways of signing in the
 * server accepts. Server and session come from the base class, and the session belongs to "device
 * A". The helpers at the end wrap one or two calls each: signing in goes with the server key,
 * because there is no session yet, and changes to an account go with a session's token. Time
 * passes when a test calls server.Pass, which is how codes and waits run out.
 */
using Grpc.Core;
using Norvek.Protobuf;
using UnlinkStatus = Norvek.Protobuf.UnlinkDeviceV2Resp.Types.UnlinkDeviceV2Status;

namespace Backend.Tests.Server;

public sealed class AccountTests : SignedInTests
{
    /// <summary>
    /// Fetched from the server at each use, so it shows what the last call left behind.
    /// </summary>
    Account Account => server.Accounts.GetAccount(new(), TestServer.Of(session));

    /// <summary>
    /// The last name has 65 characters. It is refused like the empty one and the one with a line
    /// break.
    /// </summary>
    [Theory]
    [InlineData("Nova", StatusCode.OK)]
    [InlineData("", StatusCode.InvalidArgument)]
    [InlineData("two\nlines", StatusCode.InvalidArgument)]
    [InlineData("12345678901234567890123456789012345678901234567890123456789012345", StatusCode.InvalidArgument)]
    public void A_name_is_taken_whole_or_not_at_all(string name, StatusCode expected)
    {
        server.Accounts.UpdateAccount(new() { DisplayName = "Before" }, TestServer.Of(session));
        // The avatar travels in the same request: when the name is refused, the avatar must stay
        // empty too.
        Assert.Equal(expected, Status(() => server.Accounts.UpdateAccount(new() { DisplayName = name, AvatarUrl = "new" }, TestServer.Of(session))));
        Assert.Equal(expected == StatusCode.OK ? (name, "new") : ("Before", ""), (Account.User.DisplayName, Account.User.AvatarUrl));
    }

    [Fact]
    public void A_platform_player_belongs_to_one_account_and_each_code_is_good_once()
    {
        string code = server.PlatformCode("Nova");
        LinkPlatform(session, code);
        Assert.Equal("Nova", Account.User.GoogleId);
        Assert.Equal(StatusCode.InvalidArgument, Status(() => LinkPlatform(session, code)));
        // A fresh code for the same player may be linked again without harm, but another player
        // can't take the place of the one already linked.
        LinkPlatform(session, server.PlatformCode("Nova"));
        Assert.Equal(StatusCode.FailedPrecondition, Status(() => LinkPlatform(session, server.PlatformCode("Mira"))));

        Session other = server.SignInDevice("device B");
        code = server.PlatformCode("Nova");
        // Nova belongs to the first account, so the second can't have her. The refused attempt has
        // used up the code all the same, as the next line shows.
        Assert.Equal(StatusCode.AlreadyExists, Status(() => LinkPlatform(other, code)));
        Assert.Equal(StatusCode.InvalidArgument, Status(() => SignInPlatform(code)));
        Assert.Equal(session.UserId, SignInPlatform(server.PlatformCode("Nova")).UserId);
        code = server.PlatformCode("Nova");
        // A code is already too old when exactly ten minutes have passed.
        server.Pass(TimeSpan.FromMinutes(10));
        Assert.Equal(StatusCode.InvalidArgument, Status(() => SignInPlatform(code)));
    }

    [Fact]
    public void The_last_way_to_sign_in_stays()
    {
        Assert.Equal(UnlinkStatus.FailureIdNotFound, UnlinkDevice("device B", false));
        Assert.Equal(UnlinkStatus.FailureOnlyLoginMethod, UnlinkDevice("device A", false));
        // With the platform player linked, the device is no longer the last way in and may go.
        // After that the platform link is the last one and stays until device C has been added.
        LinkPlatform(session, server.PlatformCode("Nova"));
        Assert.Equal(UnlinkStatus.Success, UnlinkDevice("device A", false));
        Assert.Equal(StatusCode.FailedPrecondition, Status(() => server.Accounts.UnlinkGoogle(new(), TestServer.Of(session))));
        server.Accounts.LinkDevice(new() { Id = "device C" }, TestServer.Of(session));
        server.Accounts.UnlinkGoogle(new(), TestServer.Of(session));
        Assert.Equal(("", "device C"), (Account.User.GoogleId, Assert.Single(Account.Devices).Id));
        // Device C is the last way in by now, and force removes it nevertheless.
        Assert.Equal(UnlinkStatus.Success, UnlinkDevice("device C", true));
    }

    [Fact]
    public void A_merge_keeps_the_account_that_asks_and_every_device()
    {
        Session other = server.SignInDevice("device B");
        server.Accounts.UpdateAccount(new() { DisplayName = "Other" }, TestServer.Of(other));
        LinkPlatform(session, server.PlatformCode("Nova"));
        LinkPlatform(other, server.PlatformCode("Mira"));
        server.LinkEmail(other, "mira@example.org", "secret");

        Account merged = server.Accounts.MergeAccount(new() { FromAccountSessionToken = other.Token }, TestServer.Of(session)).Account;
        // The account that asks keeps its platform player and its name, even an empty one. The
        // email it lacked is taken over from the other.
        Assert.Equal((session.UserId, "", "Nova", "mira@example.org"), (merged.User.Id, merged.User.DisplayName, merged.User.GoogleId, merged.Email));
        Assert.Equal(["device A", "device B"], merged.Devices.Select(device => device.Id));
        Assert.Equal(StatusCode.Unauthenticated, Status(() => server.Accounts.GetAccount(new(), TestServer.Of(other))));
        Assert.Equal(session.UserId, server.SignInDevice("device B").UserId);
        // Mira was not taken over, as the account already had Nova, so signing in with her leads
        // to a different user.
        Assert.NotEqual(session.UserId, SignInPlatform(server.PlatformCode("Mira")).UserId);

        // Merging an account with itself succeeds and changes nothing, whereas the session of an
        // account that was merged away is no longer accepted as a source.
        Assert.Equal(merged, server.Accounts.MergeAccount(new() { FromAccountSessionToken = session.Token }, TestServer.Of(session)).Account);
        MergeAccountReq gone = new() { FromAccountSessionToken = other.Token };
        Assert.Equal(StatusCode.InvalidArgument, Status(() => server.Accounts.MergeAccount(gone, TestServer.Of(session))));
    }

    [Fact]
    public void A_deleted_account_frees_its_device()
    {
        server.Accounts.DeleteAccount(new(), TestServer.Of(session));
        // The session ends with its account, so a second deletion is refused as not signed in. The
        // device then gets a new account.
        Assert.Equal(StatusCode.Unauthenticated, Status(() => server.Accounts.DeleteAccount(new(), TestServer.Of(session))));
        Assert.NotEqual(session.UserId, server.SignInDevice("device A").UserId);
    }

    /// <summary>When the clock is set back, the last miss is yet to come.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-60)]
    public void Who_guesses_passwords_has_to_wait(int minutes)
    {
        server.LinkEmail(session, "Nova@Example.org", "secret");
        // Case and spaces at the end don't matter: the address is found although it was linked
        // with capitals.
        Assert.Equal(session.UserId, SignInEmail("nova@example.org ", "secret").UserId);
        // An address without an account is answered in the same way, so the replies don't tell
        // which addresses exist. After five misses even the right password is put off.
        foreach (string address in (string[])["nova@example.org", "nobody@example.org"])
        {
            for (int miss = 0; miss < 5; miss++) Assert.Equal(StatusCode.Unauthenticated, Status(() => SignInEmail(address, "guess")));
            Assert.Equal(StatusCode.ResourceExhausted, Status(() => SignInEmail(address, "secret")));
        }
        // One minute ends the wait. With -60 the last miss lies an hour ahead, and the player must
        // not be kept out until the clock has caught up.
        server.Pass(TimeSpan.FromMinutes(minutes));
        Assert.Equal(session.UserId, SignInEmail("nova@example.org", "secret").UserId);

        StatusCode[] atOnce = new StatusCode[20];
        // The misses from before no longer count, so exactly five of twenty guesses at once may
        // reach the password. Were a miss noted only after the check, more would slip through
        // together. Each guess writes to its own place in the array, which needs no lock.
        Parallel.For(0, atOnce.Length, guess => atOnce[guess] = Status(() => SignInEmail("nova@example.org", "guess")));
        Assert.Equal(5, atOnce.Count(status => status == StatusCode.Unauthenticated));
    }

    /// <summary>Else he who links a stranger's address keeps the password to what will be that stranger's account.</summary>
    [Fact]
    public void Only_a_code_links_an_address_to_an_account()
    {
        Session other = server.SignInDevice("device B");
        // A password alone doesn't link an address that no code has proved, and the account's
        // email stays empty.
        Assert.Equal(StatusCode.FailedPrecondition, SetPassword(session));
        Assert.Equal("", Account.Email);
        server.LinkEmail(other, "nova@example.org", "secret");
        // Once the address belongs to another account the answer changes, and that account's
        // password stays "secret".
        Assert.Equal(StatusCode.AlreadyExists, SetPassword(session));
        Assert.Equal(other.UserId, SignInEmail("nova@example.org", "secret").UserId);

        StatusCode SetPassword(Session who) =>
            Status(() => server.Accounts.LinkEmail(new() { Email = "nova@example.org", Password = "mine" }, TestServer.Of(who)));
    }

    [Fact]
    public void A_code_from_an_email_proves_the_address_once()
    {
        server.Accounts.LinkEmailRequestCode(new() { Email = "nova@example.org" }, TestServer.Of(session));
        server.Accounts.LinkEmailVerifyCode(new() { Email = "nova@example.org", Code = server.LastMail!.Code }, TestServer.Of(session));
        // The code has been spent on linking the address and can't be used again to sign in.
        Assert.Equal(StatusCode.InvalidArgument, Status(() => VerifyEmail(server.LastMail!.Code)));

        string code = RequestEmail();
        Assert.Equal(session.UserId, VerifyEmail(code).UserId);
        code = RequestEmail();
        // Five misses put off even the right code. When the minute is over the wait has ended, but
        // that code no longer works and a new one has to be requested.
        for (int miss = 0; miss < 5; miss++) Assert.Equal(StatusCode.InvalidArgument, Status(() => VerifyEmail("guess")));
        Assert.Equal(StatusCode.ResourceExhausted, Status(() => VerifyEmail(code)));
        server.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(StatusCode.InvalidArgument, Status(() => VerifyEmail(code)));
        code = RequestEmail();
        server.Pass(TimeSpan.FromMinutes(10));
        Assert.Equal(StatusCode.InvalidArgument, Status(() => VerifyEmail(code)));
    }

    string RequestEmail()
    {
        server.SignIn.AuthenticateEmailRequestCode(new() { Email = "nova@example.org" }, TestServer.ServerKey);
        // Takes the code from the last mail sent, so it has to be read before another mail goes
        // out.
        return server.LastMail!.Code;
    }

    static StatusCode Status(Action call) => TestServer.StatusOf(call);

    Session VerifyEmail(string code) => server.SignIn.AuthenticateEmailVerifyCode(new() { Email = "nova@example.org", Code = code }, TestServer.ServerKey);

    Session SignInEmail(string email, string password) =>
        server.SignIn.AuthenticateEmail(new() { Account = new() { Email = email, Password = password } }, TestServer.ServerKey);

    Session SignInPlatform(string code) => server.SignIn.AuthenticateGoogleWithCode(new() { Code = code }, TestServer.ServerKey);

    void LinkPlatform(Session who, string code) => server.Accounts.LinkGoogleWithCode(new() { Code = code }, TestServer.Of(who));

    UnlinkStatus UnlinkDevice(string id, bool force) => server.Accounts.UnlinkDeviceV2(new() { Id = id, Force = force }, TestServer.Of(session)).Status;
}
