using Quelto.Norvek.DailyRewards.Diagnostics;

namespace Quelto.Norvek.DailyRewards.Internal;

// Compares each answer of the backend with the one before, and tells the game what has changed. A claimed reward is told once, even when the game ended
// before the answer to the claim came.
public sealed partial class DailyRewardContainerHandler
{
    public event Action<DailyRewardData>? OnDataUpdated;
    public event Action<string?, DailyRewardTrackGoal>? OnGoalBecameClaimable;
    public event Action<string?, DailyRewardTrackGoal>? OnGoalClaimed;
    public event Action<string?>? OnTrackCompleted;
    public event Action<DailyRewardStreakData>? OnStreakStatusChanged;

    public void ProcessDataUpdate(DailyRewardData newData)
    {
        DailyRewardData? previous = CurrentData;
        CurrentData = newData;
        // A synchronisation without an answer brings back what the cache holds already.
        if (!ReferenceEquals(_cache.DataByContainerId.GetValueOrDefault(ContainerId), newData))
        {
            _updates++;
            _cache.DataByContainerId[ContainerId] = newData;
            _requestDataCacheFlush();
        }
        OnDataUpdated?.Invoke(newData);
        HashSet<(string?, int)> toldClaims = [];
        if (previous != null)
        {
            if (newData.Streak is { } streak && previous.Streak?.Status != streak.Status) OnStreakStatusChanged?.Invoke(streak);
            foreach (DailyRewardTrack track in newData.Tracks)
                UpdateTrack(track, previous.Tracks.Find(old => old.TrackId == track.TrackId), toldClaims);
        }
        RecoverPendingClaims(newData, toldClaims);
    }

    void UpdateTrack(DailyRewardTrack track, DailyRewardTrack? previous, HashSet<(string?, int)> toldClaims)
    {
        foreach (DailyRewardTrackGoal goal in track.Steps)
        {
            DailyRewardTrackGoalStatus before = previous?.Steps.Find(old => old.StepNum == goal.StepNum)?.Status ?? DailyRewardTrackGoalStatus.NotReached;
            // Nothing is told of a reward that the player had, not even when it is offered once more.
            if (before == DailyRewardTrackGoalStatus.Claimed) continue;
            if (before == DailyRewardTrackGoalStatus.NotReached && goal.Status == DailyRewardTrackGoalStatus.Unclaimed)
                OnGoalBecameClaimable?.Invoke(track.TrackId, goal);
            if (goal.Status != DailyRewardTrackGoalStatus.Claimed) continue;
            OnGoalClaimed?.Invoke(track.TrackId, goal);
            toldClaims.Add((track.TrackId, goal.StepNum));
            RemovePendingClaim(track.TrackId, goal.StepNum);
        }
        bool wasComplete = previous != null && IsComplete(previous);
        if (IsComplete(track) && !wasComplete) OnTrackCompleted?.Invoke(track.TrackId);
    }

    static bool IsComplete(DailyRewardTrack track) =>
        track.Steps.Count > 0 && track.Steps.TrueForAll(static goal => goal.Status == DailyRewardTrackGoalStatus.Claimed);

    /// <summary>Tells of claims whose answer was lost, as soon as the backend shows that the player has the reward.</summary>
    void RecoverPendingClaims(DailyRewardData data, HashSet<(string?, int)> toldClaims)
    {
        foreach (PendingClaim claim in _pendingCache.Claims.Where(claim => claim.ContainerId == ContainerId).ToArray())
        {
            if (!toldClaims.Contains((claim.TrackId, claim.StepNum)))
            {
                DailyRewardTrackGoal? goal = data.Tracks.Find(track => track.TrackId == claim.TrackId)?.Steps.Find(step => step.StepNum == claim.StepNum);
                if (goal?.Status != DailyRewardTrackGoalStatus.Claimed) continue;
                DailyRewardsLogger.Claims.Info($"Recovering pending reward: container={ContainerId} track={claim.TrackId} step={claim.StepNum}");
                OnGoalClaimed?.Invoke(claim.TrackId, goal);
            }
            RemovePendingClaim(claim.TrackId, claim.StepNum);
        }
    }

    void SavePendingClaim(string trackId, int stepNum)
    {
        if (!_pendingCache.Claims.Exists(claim => IsFor(claim, trackId, stepNum)))
            _pendingCache.Claims.Add(new() { ContainerId = ContainerId, TrackId = trackId, StepNum = stepNum });
    }

    void RemovePendingClaim(string? trackId, int stepNum) => RemovePendingClaims(claim => IsFor(claim, trackId, stepNum));

    public void ClearAllPendingClaimsForContainer() => RemovePendingClaims(claim => claim.ContainerId == ContainerId);

    void RemovePendingClaims(Predicate<PendingClaim> match)
    {
        if (_pendingCache.Claims.RemoveAll(match) > 0) _requestPendingCacheFlush();
    }

    bool IsFor(PendingClaim claim, string? trackId, int stepNum) =>
        claim.ContainerId == ContainerId && claim.TrackId == trackId && claim.StepNum == stepNum;
}
