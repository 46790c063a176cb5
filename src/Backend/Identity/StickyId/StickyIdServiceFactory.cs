using Quelto.Identity.StickyId.Android;

namespace Quelto.Identity.StickyId;

/// <summary>Puts together how a device's lasting id is made and kept. All platforms do it as Android does.</summary>
static class StickyIdServiceFactory
{
    /// <param name="folder">Where the device's id is kept, apart from the preferences: when those are damaged, the player is still found.</param>
    public static StickyIdService Get(string folder) =>
        new(new AndroidBackedUpGuidProvider(), new AndroidBackedUpGuidStorage(() => new DevicePreferences(folder, "quelto_identity")));

    public static StickyIdService GetLegacy(INativeIds device)
    {
        AndroidLegacyStickyIdProvider provider = new(new AndroidNativeStickyId(device));
        return new(provider, new AndroidLegacyStickyIdStorage(provider));
    }
}
