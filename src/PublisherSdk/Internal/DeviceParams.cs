/*
 * Collects the counters, the session and facts about the machine into one dictionary of strings,
 * built anew at each call, which the SDK's start hands to QpParamsBridge as a method.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Engine;
using Quelto.Plimsa.Analytics;

namespace Quelto.Plimsa.Internal;

/// <summary>What the SDK itself knows about device and installation. Neither the machine's name nor its user's is part of it.</summary>
static class DeviceParams
{
    /// <summary>
    /// Whatever is neither Windows nor macOS counts as Linux. With the lower-case architecture it
    /// makes the device model, such as "Windows x64".
    /// </summary>
    static string System => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public static Dictionary<string, string> Get()
    {
        IAnalyticStorage counters = AnalyticsStorageHelper.Instance;
        // Read once, so that the count and the id below come from the same SessionInfo.
        SessionInfo session = AnalyticsSessionManager.Instance.SessionInfo;
        return new()
        {
            ["app_open_count"] = Text(counters.GetAppLaunchCount()),
            ["games_count"] = Text(counters.GetGameCount()),
            ["sessions_count"] = Text(session.count),
            ["session_id"] = session.id,
            ["qp_version"] = QueltoConfig.Version,
            ["user_id"] = AnalyticsUserIdHelper.GetUserId(),
            ["device_manufacturer"] = "PC",
            ["device_model"] = $"{System} {RuntimeInformation.OSArchitecture.ToString().ToLowerInvariant()}",
            ["days_since_install"] = Text(counters.GetDaysSinceInstall()),
            ["last_active_since"] = Text(counters.GetDaysSinceLastActive()),
            ["activity_days"] = Text(counters.GetActivityDays()),
            ["locale"] = App.Language,
        };
    }

    /// <summary>
    /// The invariant culture keeps the player's regional settings out of the numbers.
    /// </summary>
    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
