using Engine;

namespace Quelto.Plimsa.Analytics;

/// <summary>The name by which analytics know this device; it says nothing about the player.</summary>
public static class AnalyticsUserIdHelper
{
    const string IdKey = "QUELTO_ANALYTICS_USER_IDENTIFIER", NormalizedKey = "QUELTO_ANALYTICS_USER_IDENTIFIER_NORMALIZED";

    static string? userId;

    public static string GetUserId() => userId ??= Read();

    /// <summary>The device gets a new name when somebody next asks for it.</summary>
    public static void Forget()
    {
        Preferences.Delete(IdKey);
        Preferences.Delete(NormalizedKey);
        Reset();
    }

    internal static void Reset() => userId = null;

    /// <summary>Ids of older versions may have capitals.</summary>
    static string Read()
    {
        if (!Preferences.Has(IdKey)) Preferences.SetText(IdKey, Guid.NewGuid().ToString());
        if (!Preferences.Has(NormalizedKey))
        {
            Preferences.SetText(IdKey, Preferences.GetText(IdKey).ToLowerInvariant());
            Preferences.SetInt(NormalizedKey, 1);
        }
        return Preferences.GetText(IdKey);
    }
}
