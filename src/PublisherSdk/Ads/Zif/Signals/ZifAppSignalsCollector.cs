/*
 * Holds what is known of the program and of play in this run. Some values are read once, when the
 * collector is made, and stay fixed; the session, game count and running time are worked out at
 * each read. Finished games raise the counters through UpdateInfo, and a new measurement replaces
 * the one before. The attribution outlasts the run: it is read from the store at the start and
 * saved again whenever news of it comes.
 */
using Quelto.Plimsa;
using Quelto.Plimsa.Analytics;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Internal.Analytics;
using static Quelto.ZIF.Internal.ZifSignalsConstants;

namespace Quelto.ZIF.Internal;

/// <summary>Remembers what the ad network is told about the program and how the player plays.</summary>
sealed class ZifAppSignalsCollector
{
    const string SESSION_START_DATE_KEY = "session_start_date_key", ATTRIBUTION_DATA_KEY = "attribution_data_key";

    /// <summary>
    /// Field initializers run before the constructor's body, which already needs this time for
    /// SessionStartDate.
    /// </summary>
    readonly DateTime _startTime = DateTime.UtcNow;
    /// <summary>
    /// The stored count before this run's games, from which SessionGameCount is reckoned.
    /// </summary>
    readonly int _initialGameCount = AnalyticsStorageHelper.Instance.GetGameCount();
    /// <summary>
    /// What an earlier run saved serves until UpdateAttributionInfo brings something newer.
    /// </summary>
    ZifAttributionData _attributionData = ZifSignalsHelper.Get<ZifAttributionData>(ATTRIBUTION_DATA_KEY);
    PerformanceMetricsAnalyticsInfo _perfMetrics;

    public ZifAppSignalsCollector()
    {
        SessionStartDate = _startTime.ToIsoFormat();
        // SessionStartDate must be set by now, as it is handed over here.
        PreviousSessionStartDate = ZifSignalsHelper.GetAndUpdateSessionDate(SESSION_START_DATE_KEY, SessionStartDate);
    }

    /// <summary>As it is stored.</summary>
    sealed class ZifAttributionData
    {
        public string? Network;
        public string? Campaign;
        public string? CostType;
        public double? CostAmount;
        public string? CostCurrency;
    }

    public string EngineVersion { get; } = PlatformUtils.Version;
    public string QpVersion { get; } = QueltoConfig.Version;
    /// <summary>
    /// Null if no first launch is known; the document then leaves the date out.
    /// </summary>
    public string? FirstAppLaunchDate { get; } = AnalyticsStorageHelper.Instance.GetFirstAppLaunchDate()?.UtcDateTime.ToIsoFormat();
    public string QanUserId { get; } = AnalyticsUserIdHelper.GetUserId();
    public string SessionStartDate { get; }

    /// <summary>Empty in the first run.</summary>
    public string PreviousSessionStartDate { get; }
    public int AppOpenCountSinceInstall { get; } = AnalyticsStorageHelper.Instance.GetAppLaunchCount();

    /// <summary>Another one when the player has been away for long.</summary>
    public SessionInfo Session => AnalyticsSessionManager.Instance.SessionInfo;

    /// <summary>Seconds in battles that were finished in this run.</summary>
    public int PlayTime { get; private set; }
    public int GameWonCount { get; private set; }

    /// <summary>
    /// With 40 games stored at the start and 43 now, this is 3.
    /// </summary>
    public int SessionGameCount => AnalyticsStorageHelper.Instance.GetGameCount() - _initialGameCount;
    /// <summary>
    /// Goes by the device's clock. If that is set back during the run, the difference is negative
    /// and 0 is given.
    /// </summary>
    public int TimeSinceStartup => Math.Max(0, (int)(DateTime.UtcNow - _startTime).TotalSeconds);

    public Dictionary<string, object> PerfMetrics => new() { ["bad_frames"] = _perfMetrics.BadFrames, ["terrible_frames"] = _perfMetrics.TerribleFrames };

    public Dictionary<string, object> AttributionData
    {
        get
        {
            // Made anew at each read, with the known parts only; it is empty if there are none.
            Dictionary<string, object> values = [];
            values.AddIfNotNull("network", _attributionData.Network);
            values.AddIfNotNull("campaign", _attributionData.Campaign);
            values.AddIfNotNull("cost_type", _attributionData.CostType);
            values.AddIfNotNull("cost_amount", _attributionData.CostAmount);
            values.AddIfNotNull("cost_currency", _attributionData.CostCurrency);
            return values;
        }
    }

    public void UpdateInfo(GameFinishedParameters parameters)
    {
        if (parameters.status) GameWonCount++;
        // Won and lost games both count. Each duration is cut to whole seconds before it is added,
        // so two games of 1.9 seconds give 2, not 3.
        PlayTime += parameters.gameDuration / MILLIS_PER_SECOND;
    }

    /// <summary>The latest measurement wins.</summary>
    public void UpdateInfo(PerformanceMetricsAnalyticsInfo metrics) => _perfMetrics = metrics;

    public void UpdateAttributionInfo(AttributionAnalyticsInfo info)
    {
        // A new object each time, also held in a local: the save below may run later, and must
        // write this one even if the field has been replaced by then.
        ZifAttributionData attribution = _attributionData = new()
        {
            Network = info.Network, Campaign = info.Campaign, CostType = info.CostType, CostAmount = info.CostAmount, CostCurrency = info.CostCurrency,
        };
        MainThreadExecutor.Execute(() => ZifSignalsHelper.Save(ATTRIBUTION_DATA_KEY, attribution));
    }
}
