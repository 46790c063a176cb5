/*
 * Reports to the registered trackers that a container of daily rewards was shown. The two public
 * methods differ only in how they find the container: one takes the single bound container, the
 * other looks it up by id. Both hand it to Report, which sums up its state, cleans the caller's
 * texts and sends one event through the registry. Whatever is missing on the way ends in Skip,
 * which logs the reason, and no event is sent.
 */
using System.Globalization;
using Quelto.Norvek.DailyRewards.Diagnostics;
using Quelto.Plimsa.Core;
using Keys = Quelto.Norvek.DailyRewards.DailyRewardImpressionParameterKeys;

namespace Quelto.Norvek.DailyRewards.Internal.Analytics;

/// <summary>Tells analytics that the player is shown his daily rewards. What can't be reported is logged and stops nobody.</summary>
public sealed class DailyRewardsImpressionApi : IDailyRewardsImpressionApi
{
    public const string LiveOpsImpressionEventName = "live_ops_impression_daily_reward", AnalyticsNameDailyReward = "daily_reward";

    readonly DailyRewardTrackerRegistry _registry;
    readonly IDailyRewardFeatureInstanceAssociationCache _featureInstanceCache;
    /// <summary>
    /// Asked at every report and not in the constructor, so this object can exist before the
    /// service is registered.
    /// </summary>
    readonly Func<IDailyRewardsService?> _resolveService;

    public DailyRewardsImpressionApi(
        DailyRewardTrackerRegistry registry, IDailyRewardFeatureInstanceAssociationCache featureInstanceCache, Func<IDailyRewardsService?>? resolveService = null)
    {
        ArgumentNullException.ThrowIfNull(registry);
        ArgumentNullException.ThrowIfNull(featureInstanceCache);
        (_registry, _featureInstanceCache) = (registry, featureInstanceCache);
        // A caller may pass his own lookup; otherwise the global services are asked. Null from
        // either means that the impression is skipped.
        _resolveService = resolveService ?? (static () => QueltoPlimsaServices.TryGet(out IDailyRewardsService? service) ? service : null);
    }

    public void TrackDailyRewardImpression(string? placement, string? impressionTriggerType)
    {
        // Only a count of exactly one leaves no doubt about what was shown. With none or with two,
        // a warning is logged and nothing is sent.
        if (_resolveService() is not { } service) Skip("IDailyRewardsService is not registered.");
        else if (service.Containers.Count == 0) Skip("no containers bound.");
        else if (service.Containers.Count > 1)
            Skip("multiple containers bound. Use TrackDailyRewardImpression(containerId, placement, impressionTriggerType).");
        else Report(service.Containers.Values.First(), placement, impressionTriggerType);
    }

    public void TrackDailyRewardImpression(string? containerId, string? placement, string? impressionTriggerType)
    {
        if (_resolveService() is not { } service) Skip("IDailyRewardsService is not registered.");
        else if (string.IsNullOrEmpty(containerId)) Skip("containerId is null or empty.");
        else
        {
            IDailyRewardContainer container;
            // The lookup may throw for an id that isn't bound, and here that becomes a warning.
            // Report stays outside the try, so its errors aren't mistaken for an unknown
            // container.
            try { container = service.GetContainer(containerId); }
            catch (Exception exception)
            {
                Skip($"unknown container '{containerId}': {exception.Message}");
                return;
            }
            Report(container, placement, impressionTriggerType);
        }
    }

    void Report(IDailyRewardContainer container, string? placement, string? impressionTriggerType)
    {
        // Both are required, since the sums below would otherwise report zeros for a player whose
        // state simply isn't known yet.
        if (!container.IsInitialized || container.CurrentData is not { } data)
        {
            Skip($"container '{container.ContainerId}' is not initialized or has no data.");
            return;
        }
        string tracks = DailyRewardImpressionPayloadBuilder.BuildTracksJson(data);
        // Tracks begun 2 and 3 times give 5 participations; a player without a streak gets length
        // 0.
        int participations = DailyRewardImpressionPayloadBuilder.SumParticipationCounts(data), streak = DailyRewardImpressionPayloadBuilder.ReadStreakLength(data);
        // A missing or blank instance id doesn't hold the event back; it goes out with "unknown"
        // instead.
        string instanceId = _featureInstanceCache.TryGetInstanceId(container.ContainerId, out string? known) && !string.IsNullOrWhiteSpace(known)
            ? known
            : "unknown";
        // Cleaned once and used in both the attributes and the event, so that the two can't
        // differ.
        string place = ImpressionSanitizer.SanitizePlacement(placement);
        string trigger = ImpressionSanitizer.SanitizeImpressionTriggerType(
            impressionTriggerType, static problem => DailyRewardsLogger.Service.Warn("TrackDailyRewardImpression: " + problem));
        // The same values as in the event, but as text. The invariant culture keeps the numbers
        // alike whatever the device's language.
        Dictionary<string, string> attributes = new()
        {
            [Keys.Name] = AnalyticsNameDailyReward,
            [Keys.ImpressionTriggerType] = trigger,
            [Keys.Placement] = place,
            [Keys.ParticipationCount] = participations.ToString(CultureInfo.InvariantCulture),
            [Keys.StreakLength] = streak.ToString(CultureInfo.InvariantCulture),
            [Keys.FeatureInstanceId] = instanceId,
            [Keys.Tracks] = tracks,
        };
        // The attributes go out read-only, because all trackers get the same event object.
        _registry.NotifyImpression(new DailyRewardImpressionEvent(
            LiveOpsImpressionEventName, AnalyticsNameDailyReward, place, trigger, participations, instanceId, streak, tracks, attributes.AsReadOnly()));
    }

    static void Skip(string reason) => DailyRewardsLogger.Service.Warn("TrackDailyRewardImpression skipped: " + reason);
}
