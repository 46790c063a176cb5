using Quelto.Norvek.DailyRewards.Diagnostics;

namespace Quelto.Norvek.DailyRewards.Internal;

// What has changed since the last answer, told to whoever wants to know. A claim is told once, even when the game ended before its answer came.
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
        if (!ReferenceEquals(_cache.DataByContainerId.GetValueOrDefault(ContainerId), newData))
        {
            _cache.DataByContainerId[ContainerId] = newData;
            _requestDataCacheFlush();
        }
        OnDataUpdated?.Invoke(newData);
        HashSet<(string?, int)> told = [];
        if (previous != null)
        {
            if (newData.Streak is { } streak && previous.Streak?.Status != streak.Status) OnStreakStatusChanged?.Invoke(streak);
            foreach (DailyRewardTrack track in newData.Tracks)
                UpdateTrack(track, previous.Tracks.Find(old => old.TrackId == track.TrackId), told);
        }
        RecoverPendingClaims(newData, told);
    }

    void UpdateTrack(DailyRewardTrack track, DailyRewardTrack? previous, HashSet<(string?, int)> told)
    {
        foreach (DailyRewardTrackGoal goal in track.Steps)
        {
            DailyRewardTrackGoalStatus before = previous?.Steps.Find(old => old.StepNum == goal.StepNum)?.Status ?? DailyRewardTrackGoalStatus.NotReached;
            if (before == DailyRewardTrackGoalStatus.Claimed) continue;
            if (before == DailyRewardTrackGoalStatus.NotReached && goal.Status == DailyRewardTrackGoalStatus.Unclaimed)
                OnGoalBecameClaimable?.Invoke(track.TrackId, goal);
            if (goal.Status != DailyRewardTrackGoalStatus.Claimed) continue;
            OnGoalClaimed?.Invoke(track.TrackId, goal);
            told.Add((track.TrackId, goal.StepNum));
            RemovePendingClaim(track.TrackId, goal.StepNum);
        }
        if (IsComplete(track) && !(previous != null && IsComplete(previous))) OnTrackCompleted?.Invoke(track.TrackId);
    }

    static bool IsComplete(DailyRewardTrack track) =>
        track.Steps.Count > 0 && track.Steps.TrueForAll(static goal => goal.Status == DailyRewardTrackGoalStatus.Claimed);

    void RecoverPendingClaims(DailyRewardData data, HashSet<(string?, int)> told)
    {
        foreach (PendingClaim claim in _pendingCache.Claims.Where(claim => claim.ContainerId == ContainerId).ToArray())
        {
            if (!told.Contains((claim.TrackId, claim.StepNum)))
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
        if (!_pendingCache.Claims.Exists(claim => Is(claim, trackId, stepNum)))
            _pendingCache.Claims.Add(new() { ContainerId = ContainerId, TrackId = trackId, StepNum = stepNum });
    }

    void RemovePendingClaim(string? trackId, int stepNum) => RemovePendingClaims(claim => Is(claim, trackId, stepNum));

    public void ClearAllPendingClaimsForContainer() => RemovePendingClaims(claim => claim.ContainerId == ContainerId);

    void RemovePendingClaims(Predicate<PendingClaim> match)
    {
        if (_pendingCache.Claims.RemoveAll(match) > 0) _requestPendingCacheFlush();
    }

    bool Is(PendingClaim claim, string? trackId, int stepNum) => claim.ContainerId == ContainerId && claim.TrackId == trackId && claim.StepNum == stepNum;
}
