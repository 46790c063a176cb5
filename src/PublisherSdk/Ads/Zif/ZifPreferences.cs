/*
 * Stores two switches as whole numbers in the preferences. ZifSdk reads them when it starts the
 * plugin, and the debugger page changes them.
 */
using Engine;

namespace Quelto.ZIF.Internal;

/// <summary>The developers' switches of the ad network, kept for its next start.</summary>
public static class ZifPreferences
{
    const string TEST_ADS_KEY = "zif_test_ads_enabled", DEBUG_MODE_KEY = "zif_debug_mode_enabled";

    public static bool IsTestAdsEnabled { get => GetBool(TEST_ADS_KEY); set => SetBool(TEST_ADS_KEY, value); }
    public static bool IsDebugModeEnabled { get => GetBool(DEBUG_MODE_KEY); set => SetBool(DEBUG_MODE_KEY, value); }

    /// <summary>
    /// Only 1 counts as on; any other number reads as off.
    /// </summary>
    static bool GetBool(string key) => Preferences.GetInt(key) == 1;
    static void SetBool(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);
}
