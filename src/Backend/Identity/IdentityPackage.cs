using Engine;
using Quelto.Identity.StickyId;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Packages;

namespace Quelto.Identity;

/// <summary>Gives the device its names before any other package asks for them.</summary>
public sealed class IdentityPackage : IPackage
{
    public string Name => "io.quelto.identity";
    public string DisplayName => "Quelto Identity";
    public Version Version { get; } = new(0, 4, 4);
    public int Priority => int.MinValue + 1;

    /// <summary>Call it on the main thread, between the start of the SDK and that of its packages; a second call adds nothing.</summary>
    public static void RegisterPackage()
    {
        AppMainThread.Capture();
        if (QueltoPlimsaServices.TryGet(out IPackageRegistry? registry) && !registry.TryGetPackage<IdentityPackage>(out _))
            registry.AddPackage(new IdentityPackage());
    }

    public void Initialize() =>
        QueltoPlimsaServices.Add<IIdentityService>(new IdentityService(new(StickyIdServiceFactory.Get(App.DataFolder), StickyIdServiceFactory.GetLegacy())));
}
