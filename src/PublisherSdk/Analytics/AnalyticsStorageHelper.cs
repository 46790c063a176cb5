using Engine;

namespace Quelto.Plimsa.Analytics;

/// <summary>What the SDK counts on this device.</summary>
public static class AnalyticsStorageHelper
{
    const string FirstLaunchKey = "QueltoPlimsa_FirstAppLaunchDate";

    /// <summary>Whole calendar days since the first start; 0 on its day.</summary>
    public static int GetDaysSinceInstall() => Preferences.Has(FirstLaunchKey)
        ? (App.Now.Date - DateTimeOffset.FromUnixTimeSeconds(Preferences.GetInt(FirstLaunchKey)).ToOffset(App.Now.Offset).Date).Days
        : 0;

    internal static void NoteLaunch()
    {
        if (!Preferences.Has(FirstLaunchKey)) Preferences.SetInt(FirstLaunchKey, (int)App.Now.ToUnixTimeSeconds());
    }
}
