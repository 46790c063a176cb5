using Engine;
using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Packages;

namespace Backend.Tests.Client;

public sealed class PackageTests : IDisposable
{
    readonly SdkWorld world = new();
    readonly ApiService api = new();

    IPackageRegistry Packages => QueltoPlimsaServices.Get<IPackageRegistry>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_package_starts_its_server_and_ends_it()
    {
        world.Resources["NorvekSettings"] = """{"_enableTraceLogs": true, "_devServer": {"host": "http://127.0.0.1:1", "serverKey": "k"}}""";
        NorvekPackage.RegisterPackage();
        NorvekPackage.RegisterPackage();
        Packages.Initialize();
        Assert.Empty(world.Logged(LogLevel.Error));
        Assert.False(Packages.TryGetPackage<AutoAuthNorvekPackage>(out _));
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        Assert.Equal(7, server.GetClients().Count);
        Assert.True(QueltoPlimsaServices.Exists<NorvekTrackerRegistry>());
        Assert.Null(NorvekPackage.AccountService);
        world.Await(server.InitializeAsync(NorvekSettings.Load()!.EnvironmentDefinition));
        Assert.All(server.GetClients(), client => Assert.True(client.IsReady));
        Packages.Shutdown();
        Assert.Empty(server.GetClients());
        Assert.False(server.IsInitialized);
    }

    [Fact]
    public void Without_its_settings_the_package_says_so_and_stays_out()
    {
        NorvekPackage.RegisterPackage();
        Packages.Initialize();
        Assert.Contains(world.Logged(LogLevel.Error), line => line.StartsWith("NorvekLogger.Build: NorvekSettings settings not found in this build"));
        Assert.False(QueltoPlimsaServices.IsRegistered<INorvekServer>());
        QueltoPlimsaServices.Clear();
        NorvekPackage.RegisterPackage();
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void The_device_signs_in_by_itself_unless_the_player_has_logged_out(int suppressed, int expected)
    {
        world.Resources["NorvekSettings"] = """{"_autoAuth": true}""";
        Preferences.SetInt(NorvekAutoAuthSuppress.PrefsKey, suppressed);
        QueltoPlimsaServices.Add<INorvekApiService>(api);
        api.Answer.SetResult(new(NorvekInitResult.Success));
        NorvekPackage.RegisterPackage();
        Packages.Initialize();
        Assert.Equal(expected, api.Starts);
        Assert.Equal(suppressed == 1, world.Logged(LogLevel.Info).Any(line => line.StartsWith("NorvekLogger.Auth: Auto Auth skipped")));
    }

    [Fact]
    public void A_custom_backend_is_chosen_by_its_name_if_it_is_complete()
    {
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
    public void The_probe_reports_how_the_backend_is()
    {
        QueltoPlimsaServices.Add<INorvekApiService>(api);
        SceneObject probe = new("probe");
        probe.Add<VerifyNorvek>();
        world.Host.Frame();
        probe.Destroy();
        world.Host.Run(0.1);
        Assert.EndsWith("Cancelled: the scene object was destroyed.", world.Logged(LogLevel.Info)[^1]);

        api.UserId = "u1";
        new SceneObject("probe").Add<VerifyNorvek>();
        api.Answer.SetResult(new(NorvekInitResult.Success));
        world.Host.Run(0.1);
        Assert.Equal(["[VerifyNorvek] AUTH SUCCESS - UserId: u1", "[VerifyNorvek] Server reachable: True", "[VerifyNorvek] Server version : 1.2",
            "[VerifyNorvek] DONE - Norvek is running correctly."], world.Logged(LogLevel.Info)[^4..]);
        Assert.Empty(world.Logged(LogLevel.Error));
    }

    sealed class ApiService : INorvekApiService
    {
        public TaskCompletionSource<NorvekInitEventArgs?> Answer { get; } = new();
        public int Starts { get; private set; }
        public bool IsInitFinished => Answer.Task.IsCompleted;
        public bool IsInitializing => !IsInitFinished;
        public bool IsUserAuthenticated => UserId != null;
        public string? UserId { get; set; }

        public Task<NorvekInitEventArgs?> InitializeAsync(CancellationToken cancellationToken)
        {
            Starts++;
            return Answer.Task.WaitAsync(cancellationToken);
        }

        public Task<bool> IsServerReachableAsync(CancellationToken cancellationToken) => Task.FromResult(true);
        public Task<string> GetServerVersionAsync(CancellationToken cancellationToken) => Task.FromResult("1.2");
    }
}
