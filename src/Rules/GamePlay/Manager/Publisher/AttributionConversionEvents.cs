/*
 * Turns what adverts earn into events for the attribution service. Init subscribes to the
 * analytics manager's impression event; from then on OnAdImpressionMeta runs for each impression,
 * drops those it may not or cannot report, and hands the rest to AdjustWrapper. Token and consent
 * are read anew each time, so a change of either counts from the next impression.
 */
using System.Globalization;
using Quelto.Plimsa.Internal.Analytics;

namespace GamePlay.Manager;

/// <summary>Tells the attribution service what adverts have earned, while the player agrees to that.</summary>
public static class AttributionConversionEvents
{
    const string AdImpressionMetaValueKey = "_valueToSum", AdImpressionMetaCurrencyKey = "fb_currency", AdImpressionMetaNetworkKey = "network";
    const string AdImpressionMetaPlacementKey = "placement", AdImpressionMetaAdUnitKey = "ad_unit";

    /// <summary>However often it is called, each impression counts once.</summary>
    public static void Init()
    {
        AnalyticsManager.OnImpressionTrackedEvent -= OnAdImpressionMeta;
        AnalyticsManager.OnImpressionTrackedEvent += OnAdImpressionMeta;
    }

    static void OnAdImpressionMeta(ImpressionAnalyticsInfo info)
    {
        string token = AttributionTokensAsset.Current.AdRevenue;
        // An impression without a revenue is dropped, but one that earned 0 is still sent.
        if (token == "" || info is not ZifImpressionAnalyticsInfo { Revenue: { } revenue } || !QueltoPlimsa.AdsConsentGiven) return;
        // Custom format, because tiny sums could otherwise come out with an exponent: 0.0000125
        // stays "0.0000125", with a point in every culture.
        Dictionary<string, object?> parameters = new() { [AdImpressionMetaValueKey] = revenue.ToString("0.############", CultureInfo.InvariantCulture) };
        AddParameter(parameters, AdImpressionMetaCurrencyKey, info.Currency);
        AddParameter(parameters, AdImpressionMetaNetworkKey, info.AdNetworkName);
        AddParameter(parameters, AdImpressionMetaPlacementKey, info.NetworkPlacementId);
        AddParameter(parameters, AdImpressionMetaAdUnitKey, info.AdUnitId);
        AdjustWrapper.TrackEvent(token, parameters);
    }

    static void AddParameter(Dictionary<string, object?> parameters, string key, string? value)
    {
        if (!string.IsNullOrEmpty(value)) parameters[key] = value;
    }
}
