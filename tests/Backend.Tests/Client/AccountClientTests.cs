using Engine;
using Grpc.Core;
using Quelto.Norvek;

namespace Backend.Tests.Client;

public sealed class AccountClientTests : IDisposable
{
    readonly ClientWorld world = new ClientWorld().Connect();

    public void Dispose() => world.Dispose();

    [Fact]
    public void An_account_is_read_changed_and_deleted()
    {
        Session session = world.SignIn("device A");
        world.Await(world.Accounts.UpdateAccountAsync("Ada", null));
        world.Await(world.Accounts.UpdateAccountAsync(null, null));
        world.Await(world.Accounts.LinkEmailRequestCodeAsync("ada@example.org"));
        world.Await(world.Accounts.LinkEmailVerifyCodeAsync("ada@example.org", world.LastCode));
        world.Await(world.Accounts.LinkEmailAsync("ada@example.org", "long enough"));
        Account account = world.Await(world.Accounts.GetAccountAsync());
        Assert.Equal((session.UserId, "Ada", "", "ada@example.org", null),
            (account.User!.Id, account.User.DisplayName, account.User.GoogleId, account.Email, account.DisableTime));
        Assert.Equal("device A", Assert.Single(account.Devices!).Id);
        Assert.Equal((DateTimeKind.Utc, App.Now.Year), (account.User.CreateTime.Kind, account.User.CreateTime.Year));

        Assert.Equal(UnlinkDeviceStatus.FailureIdNotFound, world.Await(world.Accounts.UnlinkDeviceAsync("device B", false)).Status);
        Assert.Equal(UnlinkDeviceStatus.Success, world.Await(world.Accounts.UnlinkDeviceAsync("device A", false)).Status);
        Assert.True(world.Await(world.Accounts.DeleteAccountAsync()).Success);
        Assert.Empty(world.Logged(LogLevel.Error));
        Assert.Equal(StatusCode.Unauthenticated, world.StatusOf(world.Accounts.UnlinkDeviceAsync("device A", false)));
        Assert.EndsWith("UnlinkDeviceAsync: token already invalid (Unauthenticated)", world.Logged(LogLevel.Warning)[^1]);
    }

    [Fact]
    public void Another_account_is_read_by_its_token_and_merged()
    {
        Session other = world.SignIn("device B"), own = world.SignIn("device A");
        Assert.Equal(other.UserId, world.Await(world.Accounts.GetAccountAsync(default, other.Token)).User!.Id);
        Account merged = world.Await(world.Accounts.MergeAccountAsync(other.Token!, null)).Account!;
        Assert.Equal(own.UserId, merged.User!.Id);
        Assert.Equal(["device A", "device B"], merged.Devices!.Select(device => device.Id).Order());
    }

    /// <summary>What the callers know how to go on from is no error.</summary>
    [Fact]
    public void Failures_are_logged_as_loud_as_they_are()
    {
        world.SignIn("device B");
        world.SignIn("device A");
        Assert.Equal(StatusCode.AlreadyExists, world.StatusOf(world.Accounts.LinkDeviceAsync("device B")));
        Assert.StartsWith("NorvekLogger.Accounts: LinkDeviceAsync returned AlreadyExists (expected for account-link", world.Logged(LogLevel.Warning)[^1]);
        Assert.Equal(StatusCode.InvalidArgument, world.StatusOf(world.Accounts.LinkGoogleAsync("no such token")));
        Assert.StartsWith("NorvekLogger.Accounts: LinkGoogleAsync failed (InvalidArgument); caller may fall back", world.Logged(LogLevel.Warning)[^1]);
        int lines = world.Lines.Count(line => line.Level != LogLevel.Info);
        using CancellationTokenSource over = new();
        over.Cancel();
        Assert.Equal(StatusCode.Cancelled, world.StatusOf(world.Accounts.LinkDeviceAsync("device C", over.Token)));
        Assert.Equal(lines, world.Lines.Count(line => line.Level != LogLevel.Info));
        Assert.Equal(StatusCode.Unauthenticated, world.StatusOf(world.Accounts.GetAccountAsync(default, "")));
        Assert.StartsWith("NorvekLogger.Accounts: GetAccountAsync failed", Assert.Single(world.Logged(LogLevel.Error)));
    }

    [Fact]
    public void Nothing_is_sent_for_an_argument_that_is_missing()
    {
        (string Parameter, Func<Task> Call)[] mistakes =
        [
            ("email", () => world.Accounts.LinkEmailAsync("", "")), ("password", () => world.Accounts.LinkEmailAsync("a@b.org", "")),
            ("fromAccountSessionToken", () => world.Accounts.MergeAccountAsync("", null)), ("deviceId", () => world.Accounts.UnlinkDeviceAsync("", true)),
            ("account", () => world.Accounts.LinkGameCenterAsync(null!)), ("code", () => world.Accounts.LinkGoogleWithCodeAsync("")),
            ("email", () => world.Api.AuthenticateEmailAsync("", "")), ("deviceId", () => world.Api.AuthenticateDeviceAsync("", null)),
            ("refreshToken", () => world.Api.SessionRefreshAsync("")), ("account", () => world.Api.AuthenticateGameCenterAsync(null!)),
        ];
        foreach ((string parameter, Func<Task> call) in mistakes)
            Assert.Equal(parameter, Assert.ThrowsAny<ArgumentException>(() => world.Await(call())).ParamName);
        Assert.Empty(world.Wire.Sent);
        Assert.Empty(world.Logged(LogLevel.Error));
    }
}
