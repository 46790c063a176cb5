using System.Globalization;
using Engine.Assets;
using Engine.Templates;
using GamePlay.Services;
using Quelto.Identity;
using Quelto.Norvek;
using Quelto.Norvek.Settings;
using Quelto.Plimsa;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Packages;
using Quelto.Plimsa.Internal;

namespace Boot;

/// <summary>Starts the game in a host. Program, tests, benchmarks and the content builder all begin here.</summary>
public static class GameStart
{
    /// <summary>The package with the few things that the start itself needs.</summary>
    public const string BuiltIn = "Resources";
    const string BootScene = "Assets/Resources/Scenes/Boot";
    const string BundleId = "com.kestrune";

    static readonly string[] LayerNames =
    [
        "Default", "UI", "PlayerRole", "Robot", "C1", "C2", "C3", "Ground", "GroundHole", "BlockToEnemy", "BlockToPlayer", "Room", "ColliderCheck",
        "OpenDoor", "Bullet", "OB", "Preview",
    ];

    /// <summary>Tells the engine what templates and bundles of this game need.</summary>
    public static void Prepare(Settings settings)
    {
        Layers.Define(LayerNames);
        TemplateClasses.Add(typeof(ReferenceCollector).Assembly);
        TemplateClasses.Add(typeof(GameStart).Assembly);
        TemplateClasses.References = typeof(ReferenceCollector);
        GameDecryption.KEY = settings.PackageKey;
    }

    /// <summary>Loads the first scene, which does the rest. Needs a host; throws when the content is missing.</summary>
    public static void Begin(Settings settings)
    {
        Prepare(settings);
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        LocalSaveService.EncryptKey = settings.SaveKey;
        AssetPackage package = AssetLoader.FindOrCreate(BuiltIn);
        package.Open(App.ContentFolder, new GameDecryption());
        package.Verify().GetAwaiter().GetResult();
        NetworkChecker.Sites = settings.NetworkCheck ? settings.NetworkSites : [];
        QueltoPlimsaBehaviour.Start(new()
        {
            Resources = name => (package.Load($"Assets/Resources/{name}.json").Asset as TextAsset)?.Text,
            BundleId = BundleId,
            IsDeveloper = settings.Developer,
            HasStore = IsOn("store", settings.Store, "test"),
            HasAdverts = IsOn("advertiser", settings.Adverts, "house"),
            ContextLicenseKey = settings.ContextKey,
            IsOnline = NetworkChecker.Sites.Length > 0 && !settings.IsBackendHere ? NetworkChecker.CheckNetworkConnection : null,
        });
        if (settings.UsesBackend) AddBackend(settings);
        QueltoPlimsaServices.Get<IPackageRegistry>().Initialize();
        GameServicesInstaller.Install(settings);
        package.LoadScene(BootScene, SceneMode.Only);
    }

    static bool IsOn(string what, string setting, string known) =>
        setting == known || (setting == "none" ? false : throw new InvalidDataException($"There is no {what} '{setting}'. Known: {known}, none."));

    static void AddBackend(Settings settings)
    {
        if (NorvekSettingsAsset.Load() is { } backend) backend.DevServer = new() { host = settings.BackendHost, serverKey = settings.BackendKey };
        // Each session tells it, when the package with the settings is long closed.
        QueltoVersion.Load();
        NorvekDebuggerEnvironmentSession.ApplyPersistedEnvironmentEarly();
        IdentityPackage.RegisterPackage();
        NorvekPackage.RegisterPackage();
    }
}
