using Engine;
using Quelto.Norvek;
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
        List<string> log = [], secrets = [Home.Key];
        string first, second, third;
        using (Player player = new(home))
        {
            first = player.SignIn();
            player.Await(NorvekPackage.AccountService!.UpdateDisplayNameAsync("Nova"));
            Keep(player);
        }
        home.StopServer();
        home.StartServer();
        using (Player player = new(home))
        {
            second = player.SignIn();
            Assert.Equal("Nova", player.Await(NorvekPackage.AccountService!.GetCurrentAccountAsync()).User!.DisplayName);
            home.StopServer();
            home.StartServer();
            Assert.Equal("Nova", player.Await(NorvekPackage.AccountService!.GetCurrentAccountAsync()).User!.DisplayName);
            player.Await(player.Api.LogoutAsync(false));
            Keep(player);
        }
        using (Player player = new(home))
        {
            third = player.SignIn();
            Keep(player);
        }
        Assert.Equal((first, first), (second, third));
        Assert.Equal(["AuthenticateDevice", "SessionRefresh", "AuthenticateDevice"], home.SignIns.Select(call => call.Split(' ', ':', '/').First(part =>
            part is "AuthenticateDevice" or "SessionRefresh")));
        foreach (string secret in secrets) Assert.DoesNotContain(log, line => line.Contains(secret));

        void Keep(Player player)
        {
            player.Settle();
            Assert.Empty(player.Logged(LogLevel.Error));
            log.AddRange(player.Lines.Select(line => line.Text));
            IKeychainService keychain = QueltoPlimsaServices.Get<IKeychainService>();
            secrets.AddRange(new[] { keychain.GetString("norvek.token"), keychain.GetString("norvek.refresh_token"), player.Api.AuthToken ?? "" }
                .Where(secret => secret != ""));
            secrets.Add(QueltoPlimsaServices.Get<Quelto.Identity.IIdentityService>().GetStickyId()!);
        }
    }
}
