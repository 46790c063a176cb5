using Backend.Tests.SignIn;
using Engine;
using Quelto.Norvek;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Packages;

namespace Backend.Tests.Client;

public sealed class PackageTests : IDisposable
{
    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void The_package_starts_its_services_and_ends_them()
    {
        using Player player = new(home, "\"_enableTraceLogs\": true");
        Assert.Empty(player.Logged(LogLevel.Error));
        IPackageRegistry packages = QueltoPlimsaServices.Get<IPackageRegistry>();
        Assert.False(packages.TryGetPackage<AutoAuthNorvekPackage>(out _));
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        Assert.NotEmpty(server.GetClients());
        Assert.Throws<InvalidOperationException>(() => player.Await(NorvekPackage.AccountService!.UpdateDisplayNameAsync("too early")));
        player.SignIn();
        Assert.All(server.GetClients(), client => Assert.True(client.IsReady));
        packages.Shutdown();
        // The last records go out first, and nobody waits for it.
        Assert.True(SpinWait.SpinUntil(() => !server.IsInitialized && server.GetClients().Count == 0, 30_000));
    }

    [Fact]
    public void Without_its_settings_the_package_says_so_and_stays_out()
    {
        using SdkWorld world = new();
        NorvekPackage.RegisterPackage();
        QueltoPlimsaServices.Get<IPackageRegistry>().Initialize();
        Assert.Contains(world.Logged(LogLevel.Error), line => line.StartsWith("NorvekLogger.Build: NorvekSettings settings not found in this build"));
        Assert.False(QueltoPlimsaServices.IsRegistered<INorvekServer>());
        QueltoPlimsaServices.Clear();
        NorvekPackage.RegisterPackage();
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void The_device_signs_in_by_itself_unless_the_player_has_logged_out(bool hasLoggedOut, int expected)
    {
        using (Player earlier = new(home)) NorvekAutoAuthSuppress.SetSuppressed(hasLoggedOut);
        using Player player = new(home, "\"_autoAuth\": true");
        player.Host.Frame();
        Assert.Equal(hasLoggedOut, player.Logged(LogLevel.Info).Any(line => line.StartsWith("NorvekLogger.Auth: Auto Auth skipped")));
        if (!hasLoggedOut) player.SignIn();
        Assert.Equal(expected, home.SignIns.Length);
    }

    [Fact]
    public void A_custom_backend_is_chosen_by_its_name_if_it_is_complete()
    {
        using SdkWorld world = new();
        world.Resources["NorvekSettings"] = """
            {"_environment": "Production", "_prodServer": {"host": "prod", "serverKey": "k"}, "_activeCustomEnvironmentName": "mine",
             "_customEnvironments": [{"name": "Mine", "host": "no", "serverKey": "k"}, {"name": "mine", "host": "here", "serverKey": "k"}]}
            """;
        Assert.Equal("here", NorvekSettings.Load()!.EnvironmentDefinition.host);
        NorvekSettingsAsset.ClearCache();
        world.Resources["NorvekSettings"] = world.Resources["NorvekSettings"].Replace("\"here\", \"serverKey\": \"k\"", "\"here\", \"serverKey\": \"\"");
        Assert.Equal("prod", NorvekSettings.Load()!.EnvironmentDefinition.host);
    }

    [Fact]
    public void A_developer_chooses_another_backend_for_this_device()
    {
        using SdkWorld world = new();
        world.Resources["NorvekSettings"] = """
            {"_environment": "Production", "_prodServer": {"host": "prod", "serverKey": "k"}, "_devServer": {"host": "dev", "serverKey": "k"},
             "_customEnvironments": [{"name": "mine", "host": "here", "serverKey": "k"}]}
            """;
        Assert.Equal("prod", HostAfterRestart());
        NorvekDebuggerEnvironmentOverrides.CommitFromDebugger(NorvekEnvironment.Development);
        Assert.Equal("dev", HostAfterRestart());
        NorvekDebuggerEnvironmentOverrides.CommitCustomFromDebugger("mine");
        Assert.Equal("here", HostAfterRestart());
        NorvekDebuggerEnvironmentOverrides.CommitCustomFromDebugger("gone");
        Assert.Equal("prod", HostAfterRestart());

        static string HostAfterRestart()
        {
            NorvekSettingsAsset.ClearCache();
            NorvekDebuggerEnvironmentSession.ApplyPersistedEnvironmentEarly();
            return NorvekSettings.Load()!.EnvironmentDefinition.host!;
        }
    }

    [Fact]
    public void The_probe_reports_how_the_backend_is()
    {
        using Player player = new(home);
        SceneObject probe = new("probe");
        probe.Add<VerifyNorvek>();
        player.Host.Frame();
        probe.Destroy();
        player.Settle();
        Assert.EndsWith("Cancelled: the scene object was destroyed.", Reports()[^1]);

        new SceneObject("probe").Add<VerifyNorvek>();
        player.Host.Frame();
        string id = player.SignIn();
        player.Settle();
        Assert.Equal(["[VerifyNorvek] AUTH SUCCESS - UserId: " + id, "[VerifyNorvek] Server reachable: True", "[VerifyNorvek] Server version : 1.0.0",
            "[VerifyNorvek] DONE - Norvek is running correctly."], Reports()[^4..]);
        Assert.Empty(player.Logged(LogLevel.Error));

        string[] Reports() => [.. player.Logged(LogLevel.Info).Where(line => line.StartsWith("[VerifyNorvek]"))];
    }
}
