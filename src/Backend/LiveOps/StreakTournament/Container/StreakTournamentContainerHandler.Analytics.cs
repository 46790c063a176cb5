/*
 * Sends the tracker registry two notices, one for a milestone reached and one for a race ended,
 * each with the container's data, the feature instance id and the player's standing at that
 * moment.
 */
using Quelto.Norvek.StreakTournament.Internal.Analytics;

namespace Quelto.Norvek.StreakTournament.Internal;

// What analytics hear of a race in the streak tournament.
sealed partial class StreakTournamentContainerHandler
{
    /// <summary>
    /// Gives "unknown" when the cache has no id for the container or an empty one. The cache is
    /// optional, so both emitters check it for null before they read this.
    /// </summary>
    string FeatureInstanceId => _featureInstanceCache!.TryGetInstanceId(ContainerId, out string? id) && id.Length > 0 ? id : "unknown";

    StreakTournamentStanding Standing => StreakTournamentStanding.Of(CurrentData!, _resolveLocalUserId(), SyncAnchorUtc, TimeUntilCurrentCycleEnds);

    void EmitStepReached(StreakTournamentMilestone milestone)
    {
        if (_trackerRegistry == null || _featureInstanceCache == null) return;
        _trackerRegistry.NotifyStepReached(
            StreakTournamentLiveOpsGameplayPayloadBuilder.CreateStepReachedEvent(milestone, CurrentData!, FeatureInstanceId, Standing));
    }

    void EmitEnded()
    {
        if (_trackerRegistry == null || _featureInstanceCache == null || Race == null) return;
        _trackerRegistry.NotifyEnded(StreakTournamentLiveOpsGameplayPayloadBuilder.CreateEndedEvent(CurrentData!, FeatureInstanceId, Standing));
    }
}
