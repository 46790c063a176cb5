using Engine;
using Quelto.Identity.StickyId;
using Quelto.Identity.StickyId.Android;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Packages;
using UserAuthProvider;
using UserAuthProvider.Android;
using UserAuthProvider.Factory;

namespace Quelto.Identity;

/// <summary>Gives the device its names before any other package asks for them.</summary>
/// <param name="platform">The games service that knows the player.</param>
/// <param name="device">What older versions made the device's id of. No version for desktops has done that.</param>
public sealed class IdentityPackage(IPlayGames? platform, INativeIds? device) : IPackage
{
    static readonly List<IUserAuthProvider> CustomProviders = [];

    public string Name => "io.quelto.identity";
    public string DisplayName => "Quelto Identity";
    public Version Version { get; } = new(0, 4, 4);
    public int Priority => int.MinValue + 1;

    /// <summary>Call it on the main thread, between the start of the SDK and that of its packages; a second call adds nothing.</summary>
    public static void RegisterPackage(IPlayGames? platform = null, INativeIds? device = null)
    {
        AppMainThread.Capture();
        if (QueltoPlimsaServices.TryGet(out IPackageRegistry? registry) && !registry.TryGetPackage<IdentityPackage>(out _))
            registry.AddPackage(new IdentityPackage(platform, device));
    }

    /// <summary>Adds a platform's sign-in. Call it between the registration of this package and its start.</summary>
    public static void RegisterAuthProvider(IUserAuthProvider provider)
    {
        ArgumentNullException.ThrowIfNull(provider);
        CustomProviders.Add(provider);
    }

    public void Initialize()
    {
        if (IdentitySettingsAsset.Load() is { } settings)
            (GoogleSignInAuthConfig.WebClientId, GoogleSignInAuthConfig.TokenMode) = (settings.GoogleSignInWebClientId, settings.GoogleSignInTokenMode);
        UserAuthProviderSelector selector = new(platform, UserAuthProviderSelector.DefaultPlatformProviders, CustomProviders);
        CustomProviders.Clear();
        QueltoPlimsaServices.Add<IIdentityService>(
            new IdentityService(selector, new(StickyIdServiceFactory.Get(App.DataFolder), device == null ? null : StickyIdServiceFactory.GetLegacy(device))));
    }
}
