using Engine;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Internal;

/// <summary>Whether a developer wants to see on this device what becomes of the push token.</summary>
public static class FcmVerboseLoggingPrefs
{
    const string Prefix = "io.quelto.norvek.debugger.fcmVerboseLogging.";

    static string Key => Prefix + (PlatformUtils.BundleId is { Length: > 0 } id ? id : "default");

    public static bool Enabled
    {
        get => Preferences.GetInt(Key) != 0;
        set
        {
            if (value) Preferences.SetInt(Key, 1);
            else Preferences.Delete(Key);
            Preferences.Save();
        }
    }
}
