using Engine;

namespace Quelto.Plimsa.Internal;

/// <summary>What the player agrees to. Nothing, until he has said so.</summary>
public static class PrivacyManager
{
    const string AdsKey = "QueltoPlimsa_AdsConsent", AnalyticsKey = "QueltoPlimsa_AnalyticsConsent";

    /// <summary>Adverts may be chosen for the player. The ad network asks once, at the start of the program.</summary>
    public static bool HasAdsConsent { get => Preferences.GetInt(AdsKey) == 1; set => Preferences.SetInt(AdsKey, value ? 1 : 0); }

    /// <summary>What the player does may be written down.</summary>
    public static bool HasAnalyticsConsent { get => Preferences.GetInt(AnalyticsKey) == 1; set => Preferences.SetInt(AnalyticsKey, value ? 1 : 0); }
}
