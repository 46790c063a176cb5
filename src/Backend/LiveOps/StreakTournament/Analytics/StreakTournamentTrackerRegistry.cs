/*
 * Passes each tournament event to the matching method of the registered trackers. The three Notify
 * methods only choose that method; the base class's Dispatch does the calling, with the hooks
 * below for logging and for which exceptions to catch.
 */
using Quelto.Norvek.StreakTournament.Diagnostics;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <summary>Tells all trackers that the application has registered what happens in the streak tournament.</summary>
sealed class StreakTournamentTrackerRegistry : TrackerRegistryBase<IStreakTournamentEventTracker>, IStreakTournamentTrackerRegistry
{
    /// <summary>
    /// The method's name goes along as text, and nameof keeps it right when the interface is
    /// renamed.
    /// </summary>
    public void NotifyImpression(IStreakTournamentImpressionEvent impression) =>
        Dispatch(tracker => tracker.OnStreakTournamentImpression(impression), nameof(IStreakTournamentEventTracker.OnStreakTournamentImpression));

    public void NotifyStepReached(IStreakTournamentStepReachedEvent stepReached) => Dispatch(
        tracker => tracker.OnLiveOpsStepReachedStreakTournament(stepReached), nameof(IStreakTournamentEventTracker.OnLiveOpsStepReachedStreakTournament));

    public void NotifyEnded(IStreakTournamentEndedEvent ended) =>
        Dispatch(tracker => tracker.OnLiveOpsEndedStreakTournament(ended), nameof(IStreakTournamentEventTracker.OnLiveOpsEndedStreakTournament));

    protected override void LogWarning(string message) => StreakTournamentLogger.Service.Warn(message);

    /// <summary>
    /// Cancellation, including TaskCanceledException, is excluded before the base class is asked;
    /// it decides on all other exceptions.
    /// </summary>
    protected override bool ShouldCatch(Exception? exception) => exception is not OperationCanceledException && base.ShouldCatch(exception);
}
