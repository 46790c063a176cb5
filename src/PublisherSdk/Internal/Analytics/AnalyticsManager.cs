using Engine;

namespace Quelto.Plimsa.Internal.Analytics;

/// <summary>What the SDK tells about the player.</summary>
public static class AnalyticsManager
{
    const string GamingIdKey = "QUELTOPLIMSA_GAMING_ID";

    static string? gamingId;

    /// <summary>The player's id at the backend; empty without one.</summary>
    public static string GamingId => gamingId ??= Preferences.GetText(GamingIdKey);

    public static void SetGamingId(string id)
    {
        gamingId = id;
        Preferences.SetText(GamingIdKey, id);
    }

    public static void ClearGamingId()
    {
        gamingId = "";
        Preferences.Delete(GamingIdKey);
    }

    internal static void Reset() => gamingId = null;
}
