/*
 * Follows each advert from request to close and keeps sums and lists that outlast the run. The
 * constructor reads what earlier runs stored; the Update methods then note each event in the
 * ZifFormatSignals of its format. Loading and closing also make a ZifAdData, which Keep joins by
 * id with what is known and stores. Earnings and clicks reach the store when an advert closes.
 * Purchases are fetched on the main thread, which takes the shared lock itself.
 */
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Internal.Analytics;
using static Quelto.ZIF.Internal.ZifSignalsConstants;

namespace Quelto.ZIF.Internal;

/// <summary>
/// Remembers for the ad network what became of the adverts: those of this run, of the run before, and the first ones ever. Call it under the lock that it was
/// given.
/// </summary>
sealed class ZifAdsSignalsCollector
{
    /// <summary>
    /// This run's list is saved under LatestAdsKey, where the next run finds it as the previous
    /// one.
    /// </summary>
    const string FirstAdsKey = "first_ad_sessions_key", LatestAdsKey = "prev_ad_session_key", RevenueKey = "total_ads_revenue_key";
    const string FsClicksKey = "fs_click_count_key", RvClicksKey = "rv_click_count_key";

    readonly Lock _syncRoot;

    public ZifAdsSignalsCollector(Lock syncRoot)
    {
        _syncRoot = syncRoot;
        ZifAdsAmount revenue = ZifSignalsHelper.Get<ZifAdsAmount>(RevenueKey);
        Interstitial = new() { TotalRevenue = revenue.FsAmount, ClickCount = ZifSignalsHelper.GetAdsCount(FsClicksKey) };
        RewardedVideo = new() { TotalRevenue = revenue.RvAmount, ClickCount = ZifSignalsHelper.GetAdsCount(RvClicksKey) };
        FirstSessionsAds = ZifSignalsHelper.Get<List<ZifAdData>>(FirstAdsKey);
        // Must be read before the first Keep, which overwrites this key with the adverts of the
        // new run.
        PreviousSessionAds = ZifSignalsHelper.ToDictionaryList(ZifSignalsHelper.Get<List<ZifAdData>>(LatestAdsKey));
        UpdateUserPurchaseInfo();
    }

    /// <summary>As it is stored.</summary>
    sealed class ZifAdsAmount
    {
        public double FsAmount, RvAmount;
    }

    public ZifFormatSignals Interstitial { get; }
    public ZifFormatSignals RewardedVideo { get; }

    /// <summary>Requests of this run, of both formats.</summary>
    public int LoadRequestCount { get; private set; }

    /// <summary>Of the latest request of either format.</summary>
    public string? CurrentAdId { get; private set; }

    /// <summary>The last advert that closed paid no reward.</summary>
    public bool HasSkippedRv { get; private set; }

    /// <summary>
    /// The oldest is first. At SESSION_CAPACITY it makes room for the newest.
    /// </summary>
    public List<ZifAdData> ActiveSessionAds { get; } = [];
    /// <summary>
    /// Grows across runs up to SESSION_CAPACITY. After that no advert joins, but those in it can
    /// still be updated.
    /// </summary>
    public List<ZifAdData> FirstSessionsAds { get; }
    public List<Dictionary<string, object>> PreviousSessionAds { get; }

    /// <summary>Null until the main thread has looked.</summary>
    public List<Dictionary<string, object>>? UserPurchases { get; private set; }
    public bool IsPremiumUser { get; private set; }

    public void UpdateLoadRequestInfo(string placement, AdAnalyticsInfo info)
    {
        LoadRequestCount++;
        // One id goes to two places: the format's own latest request, and the latest of both
        // formats.
        CurrentAdId = Of(placement).ImpressionId = info.ImpressionId;
    }

    public void UpdateAdLoadedInfo(string placement, AdLoadedEventAnalyticsInfo info)
    {
        // Starts at 1, so it is 2 after the first load.
        Of(placement).LoadIndex++;
        // The first record of the advert, not yet shown. The one made at its close has the same id
        // and completes it.
        Keep(new()
        {
            Id = info.ImpressionId, Placement = placement, AdNetwork = info.AdNetworkName, CreativeId = info.Creative,
            Cpm = placement == Fs ? info.InterstitialCpm : info.RewardedVideoCpm,
        });
    }

    /// <summary>Notes what an advert has earned, which counts when it closes.</summary>
    public void UpdateAdImpressionInfo(ImpressionAnalyticsInfo info)
    {
        // Needs both revenue and format, else nothing changes. The amount waits in Cpm until
        // UpdateAdCloseInfo adds it to the sums.
        if (info is { Revenue: { } revenue, AdUnitFormat: { } format }) (format == AdUnitFormat.Interstitial ? Interstitial : RewardedVideo).Cpm = revenue;
    }

    public void UpdateAdShownInfo(string placement)
    {
        // Clears what the advert before left behind, or its click and review name would go into
        // the record of this one. PromotedAppId is cleared at the close instead.
        ZifFormatSignals format = Of(placement);
        (format.IsClicked, format.ReviewCreativeId) = (false, null);
        if (placement == Rv) HasSkippedRv = false;
    }

    public void UpdateAdClickInfo(string placement)
    {
        // The flag is for the advert on show, the count for each click: two clicks on one advert
        // add 2.
        Of(placement).IsClicked = true;
        Of(placement).ClickCount++;
    }

    public void UpdateAdReviewInfo(string placement, AdReviewAnalyticsInfo info) => Of(placement).ReviewCreativeId = info.AdReviewCreativeId;

    /// <summary>Somebody has said which program an advert was for.</summary>
    public void UpdateAdIncidentInfo(AdIncidentAnalyticsInfo info)
    {
        ZifLogger.LogDebug($"AdIncident Info: reason='{info.reportReasons}', promotedApp='{info.userDefinedApplication}', creativeId='{info.creativeId}'");
        // Missing reasons, an empty name and "unknown" in any case all mean that no program was
        // named, and an earlier name stays.
        bool isNamed = info.reportReasons?.Contains("USER_DEFINED_APP", StringComparison.Ordinal) == true
            && !string.IsNullOrEmpty(info.userDefinedApplication) && !info.userDefinedApplication.Equals("Unknown", StringComparison.OrdinalIgnoreCase);
        if (!isNamed) return;
        if (info.adFormat == "Interstitial") Interstitial.PromotedAppId = info.userDefinedApplication;
        else if (info.adFormat == "Rewarded") RewardedVideo.PromotedAppId = info.userDefinedApplication;
    }

    public void UpdateAdCloseInfo(string placement, AdClosedEventAnalyticsInfo info)
    {
        ZifFormatSignals format = Of(placement);
        // An unknown reward counts as none. As this line runs for both formats, IsSkipped below
        // also asks for the placement, so that no interstitial is recorded as skipped.
        HasSkippedRv = info.AdReward != true;
        format.SessionRevenue += format.Cpm;
        format.TotalRevenue += format.Cpm;
        // Duration is cut to whole seconds. The click, review name and program come from the
        // format, where earlier events have left them.
        Keep(new()
        {
            Id = info.ImpressionId,
            Placement = placement,
            AdNetwork = info.AdNetworkName,
            CreativeId = info.Creative,
            IsShown = true,
            Duration = info.AdDuration / MILLIS_PER_SECOND,
            IsSkipped = placement == Rv && HasSkippedRv,
            IsClicked = format.IsClicked,
            Cpm = format.Cpm,
            ReviewCreativeId = format.ReviewCreativeId,
            PromotedAppId = format.PromotedAppId,
        });
        // Only after the record has taken it, so that the name goes to one advert and not to the
        // next as well.
        format.PromotedAppId = null;
        // Both sums are stored as one value, so the other format's must be written along with it
        // or it would be lost.
        ZifSignalsHelper.Save(RevenueKey, new ZifAdsAmount { FsAmount = Interstitial.TotalRevenue, RvAmount = RewardedVideo.TotalRevenue });
        ZifSignalsHelper.SaveAdsCount(placement == Fs ? FsClicksKey : RvClicksKey, format.ClickCount);
        UpdateUserPurchaseInfo();
    }

    /// <summary>
    /// Anything but Fs counts as rewarded video.
    /// </summary>
    ZifFormatSignals Of(string placement) => placement == Fs ? Interstitial : RewardedVideo;

    /// <summary>What is known of an advert joins what was known before. This run keeps the newest, the other list the first ones.</summary>
    void Keep(ZifAdData advert)
    {
        // Set for loading and closing alike, and Update always takes the newer date. Most other
        // values keep what came first: a Cpm of 2.5 from loading stays 2.5 if the close says 3.
        advert.Date = DateTime.UtcNow.ToIsoFormat();
        if (!TryUpdate(ActiveSessionAds, advert))
        {
            if (ActiveSessionAds.Count == SESSION_CAPACITY) ActiveSessionAds.RemoveAt(0);
            // The same object may join both lists. Updating it twice does no harm, as the second
            // pass brings the same data.
            ActiveSessionAds.Add(advert);
        }
        // Saved here because a full list of first adverts ends the method early.
        ZifSignalsHelper.Save(LatestAdsKey, ActiveSessionAds);
        if (!TryUpdate(FirstSessionsAds, advert))
        {
            // Nothing in this list has changed, so there is nothing to save.
            if (FirstSessionsAds.Count == SESSION_CAPACITY) return;
            FirstSessionsAds.Add(advert);
        }
        ZifSignalsHelper.Save(FirstAdsKey, FirstSessionsAds);
    }

    static bool TryUpdate(List<ZifAdData> adverts, ZifAdData advert)
    {
        ZifAdData? known = adverts.Find(one => one.Id == advert.Id);
        known?.Update(advert);
        return known != null;
    }

    /// <summary>What the player has bought can only be asked on the main thread.</summary>
    void UpdateUserPurchaseInfo() => MainThreadExecutor.Execute(() =>
    {
        // The action may run after the caller has released the lock, so it takes it itself. If it
        // runs at once, that works too, since a thread may enter a Lock that it already holds.
        lock (_syncRoot) (IsPremiumUser, UserPurchases) = (QueltoPlimsa.IsPremium, ZifSignalsHelper.GetUserPurchases());
    });
}
