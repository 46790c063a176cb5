/*
 * Puts the document together from the collectors for program, adverts and context, and from the
 * stored counters. It changes none of them and makes a new dictionary for each call. The caller
 * must hold the lock of the adverts' collector, whose lists and sums are read here and change with
 * each event.
 */
using Quelto.Plimsa.Analytics;
using Quelto.Plimsa.Core.Extensions;
using static Quelto.ZIF.Internal.ZifSignalsConstants;

namespace Quelto.ZIF.Internal;

// The document about program, player and adverts, in the order that the ad network knows. True and false are 1 and 0; what is unknown is left out.
sealed partial class ZifSignalsCollector
{
    /// <summary>
    /// Add throws on a key that is already there, so a new signal needs a name of its own.
    /// </summary>
    Dictionary<string, object> BuildSignalsWithConsent()
    {
        ZifAppSignalsCollector app = _appSignalsCollector;
        ZifAdsSignalsCollector ads = _adsSignalsCollector;
        (ZifFormatSignals fs, ZifFormatSignals rv) = (ads.Interstitial, ads.RewardedVideo);
        IAnalyticStorage counters = AnalyticsStorageHelper.Instance;
        Dictionary<string, object> signals = [];
        signals.AddIfNotNull("unity_version", app.EngineVersion);
        signals.AddIfNotNull("qplimsa_version", app.QpVersion);
        signals.Add("plugin_version", ZifSdk.PluginVersion);
        // Session is looked up anew at each read, and another one may have begun since the last
        // document.
        signals.AddIfNotNull("session_id", app.Session.id);
        signals.AddIfNotNull("install_date", app.FirstAppLaunchDate);
        signals.AddIfNotNull("session_start_date", app.SessionStartDate);
        signals.AddIfNotNull("prev_session_start_date", app.PreviousSessionStartDate);
        signals.Add("app_open_count_since_install", app.AppOpenCountSinceInstall);
        signals.Add("session_count_since_install", app.Session.count);
        signals.AddIfNotNull("qan_user_id", app.QanUserId);
        signals.Add("game_count_since_install", counters.GetGameCount());
        // Counts this run only, while the line above takes the whole stored count.
        signals.Add("game_count", app.SessionGameCount);
        signals.Add("perf_metrics", app.PerfMetrics);
        signals.Add("game_count_success", app.GameWonCount);
        signals.Add("play_time", app.PlayTime);
        signals.Add("total_time", app.TimeSinceStartup);
        signals.Add("attribution", app.AttributionData);
        // The number of the advert to come: 1 until the first has loaded.
        signals.Add("fs_load_index", fs.LoadIndex);
        signals.Add("rv_load_index", rv.LoadIndex);
        signals.Add("fs_count_since_install", counters.GetShowInterstitialCount());
        signals.Add("rv_count_since_install", counters.GetShowRewardedVideoCount());
        signals.Add("fs_click_count_since_install", fs.ClickCount);
        signals.Add("rv_click_count_since_install", rv.ClickCount);
        // Sums of this run, raised when adverts close; the next line has those since the
        // installation.
        signals.Add("rev_gen", ForBoth(fs.SessionRevenue, rv.SessionRevenue));
        signals.Add("rev_gen_since_install", ForBoth(fs.TotalRevenue, rv.TotalRevenue));
        // The latest request of either format, so it equals one of the two ids that follow.
        signals.AddIfNotNull("qan_impression_id", ads.CurrentAdId);
        signals.AddIfNotNull("qan_fs_impression_id", fs.ImpressionId);
        signals.AddIfNotNull("qan_rv_impression_id", rv.ImpressionId);
        signals.Add("count_req", ads.LoadRequestCount);
        // For the advert shown last in each format: if only the interstitial was clicked, Fs gets
        // 1 and Rv 0.
        signals.Add("has_last_click", ForBoth(fs.IsClicked.ToInt(), rv.IsClicked.ToInt()));
        // This list and the first adverts can still change, so they are converted for each
        // document. The previous run's list is final and was converted once, in the collector's
        // constructor.
        signals.Add("last_x_session_desc", ZifSignalsHelper.ToDictionaryList(ads.ActiveSessionAds));
        signals.Add("prev_x_session_desc", ads.PreviousSessionAds);
        signals.Add("first_x_session_desc", ZifSignalsHelper.ToDictionaryList(ads.FirstSessionsAds));
        signals.Add("has_skip_prior_rv", ads.HasSkippedRv.ToInt());
        // Left out until the main thread has looked; is_premium is 0 until then, whatever the
        // player has bought.
        signals.AddIfNotNull("purchase_since_install", ads.UserPurchases);
        signals.Add("is_premium", ads.IsPremiumUser.ToInt());
        // Present even when the library wasn't started, then as an empty dictionary.
        signals.Add("contextsdk_signals", _contextSDKSignalsCollector.GetLatestSignals());
        return signals;
    }

    /// <summary>
    /// Takes objects, so that amounts and the numbers 1 and 0 can both be passed.
    /// </summary>
    static Dictionary<string, object> ForBoth(object fs, object rv) => new() { [Fs] = fs, [Rv] = rv };
}
