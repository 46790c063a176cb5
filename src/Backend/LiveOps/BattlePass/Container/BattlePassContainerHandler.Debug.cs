/*
 * Applies testers' changes straight to CurrentData, without asking the backend. Each method hands
 * Edit a function that makes the change and tells whether there was anything to change, and Edit
 * publishes only then. An unknown track or milestone therefore leaves the state alone and
 * publishes nothing.
 */
namespace Quelto.Norvek.BattlePass.Internal;

// What testers change in the battle pass on this device. Without data there is nothing to change.
sealed partial class BattlePassContainerHandler
{
    /// <summary>Takes all tokens and claims away. Tracks that were paid for stay open.</summary>
    public void DebugApplyLocalReset() => Edit(data =>
    {
        foreach ((_, BattlePassTrackData track) in data.TracksInOrder())
            foreach ((_, BattlePassMilestoneData milestone) in track.MilestonesInOrder()) milestone.Status = BattlePassMilestoneStatus.Unclaimed;
        data.Balance.Clear();
        data.InfiniteClaimCount = 0;
        // Otherwise the steps reported before the reset would keep analytics from hearing of them
        // when the player reaches them again.
        _cache.LastStepReachedEmittedByContainerAndTrack.GetValueOrDefault(ContainerId)?.Clear();
        return true;
    });

    public void DebugApplyLocalSetTokens(Dictionary<string, int> balance)
    {
        ArgumentNullException.ThrowIfNull(balance);
        Edit(data =>
        {
            // Replaces the whole balance, so tokens not named are gone. The copy keeps later
            // changes to the caller's dictionary out.
            data.Balance = new(balance);
            return true;
        });
    }

    public void DebugApplyLocalSetMilestoneStatus(string? trackId, int milestoneNum, BattlePassMilestoneStatus status) => Edit(data =>
    {
        if (data.FindTrack(trackId)?.Milestones.GetValueOrDefault(milestoneNum) is not { } milestone) return false;
        milestone.Status = status;
        return true;
    });

    public void DebugApplyLocalUnlockTrack(string? trackId) => DebugApplyLocalSetTrackLocked(trackId, false);

    public void DebugApplyLocalSetTrackLocked(string? trackId, bool locked) => Edit(data =>
    {
        if (data.FindTrack(trackId) is not { } track) return false;
        track.Locked = locked;
        return true;
    });

    public void DebugApplyLocalSetInfiniteClaimCount(int infiniteClaimCount) => Edit(data =>
    {
        data.InfiniteClaimCount = infiniteClaimCount;
        return true;
    });

    /// <param name="change">False when it has changed nothing.</param>
    void Edit(Predicate<BattlePassData> change)
    {
        // The null check comes first, so a change function can rely on having data.
        if (CurrentData != null && change(CurrentData)) Publish();
    }
}
