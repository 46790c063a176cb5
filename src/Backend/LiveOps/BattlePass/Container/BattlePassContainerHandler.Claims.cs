using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.BattlePass.Internal.Analytics;

namespace Quelto.Norvek.BattlePass.Internal;

// Claims change the local state at once. None of them asks whether the player has reached the milestone.
sealed partial class BattlePassContainerHandler
{
    const string DefaultLiveOpsName = "battle_pass";

    public BattlePassClaimResult ClaimReward(string? trackId, int milestoneNum)
    {
        BattlePassClaimResult result = TryClaimLocal(trackId, milestoneNum);
        if (result.Success) PublishClaim();
        return result;
    }

    public bool CanClaim(string? trackId, int milestoneNum) => HasSyncedOnce && FindClaimable(trackId, milestoneNum) != null;

    public BattlePassClaimAllPendingResult ClaimAllPendingRewards()
    {
        BattlePassClaimAllPendingResult all = new();
        if (!HasSyncedOnce) return all;
        foreach ((string trackId, int number, _) in BattlePassDataInspection.GetMilestonesByStatus(CurrentData, "", BattlePassMilestoneStatus.Unclaimed))
        {
            BattlePassClaimResult result = TryClaimLocal(trackId, number);
            all.Success |= result.Success;
            foreach ((string key, int amount) in result.ClaimedRewards) all.ClaimedRewards[key] = all.ClaimedRewards.GetValueOrDefault(key) + amount;
        }
        if (all.Success) PublishClaim();
        return all;
    }

    public BattlePassInfiniteClaimResult ClaimInfiniteReward()
    {
        BattlePassClaimInfiniteStatus status = CheckInfiniteReward();
        if (status != BattlePassClaimInfiniteStatus.Ok) return new() { Status = status };
        BattlePassData data = CurrentData!;
        data.AddToBalance(data.InfiniteReward!.Requirements, -1);
        data.AddToBalance(data.InfiniteReward.Rewards);
        data.InfiniteClaimCount++;
        PublishClaim();
        return new() { Success = true, Status = status, ClaimedRewards = new(data.InfiniteReward.Rewards), Data = data };
    }

    BattlePassClaimInfiniteStatus CheckInfiniteReward() =>
        !HasSyncedOnce || CurrentData is not { } data ? BattlePassClaimInfiniteStatus.NotSynced
        : data.InfiniteReward is not { Enabled: true } reward ? BattlePassClaimInfiniteStatus.NotEligible
        : reward.MaxClaims >= 1 && data.InfiniteClaimCount >= reward.MaxClaims ? BattlePassClaimInfiniteStatus.MaxClaimsReached
        : reward.Requirements.Any(cost => data.Balance.GetValueOrDefault(cost.Key) < cost.Value) ? BattlePassClaimInfiniteStatus.InsufficientBalance
        : BattlePassClaimInfiniteStatus.Ok;

    BattlePassClaimResult TryClaimLocal(string? trackId, int milestoneNum)
    {
        if (!HasSyncedOnce)
        {
            BattlePassLogger.Service.Warn($"ClaimReward refused: container '{ContainerId}' has never synced. Player must come online once to start the pass.");
            return new();
        }
        if (FindClaimable(trackId, milestoneNum) is not { } milestone) return new();
        milestone.Status = BattlePassMilestoneStatus.Claimed;
        CurrentData!.AddToBalance(milestone.Rewards);
        return new() { Success = true, ClaimedRewards = new(milestone.Rewards), Data = CurrentData };
    }

    BattlePassMilestoneData? FindClaimable(string? trackId, int milestoneNum) =>
        CurrentData?.FindTrack(trackId) is { Locked: false } track
        && track.Milestones.GetValueOrDefault(milestoneNum) is { Status: BattlePassMilestoneStatus.Unclaimed } milestone ? milestone : null;

    void PublishClaim()
    {
        TryEmitLiveOpsStepReachedBattlePass();
        Publish();
    }

    /// <summary>Each step of a track is reported once, also over restarts.</summary>
    void TryEmitLiveOpsStepReachedBattlePass()
    {
        if (trackerRegistry == null || !HasSyncedOnce || CurrentData is not { } data) return;
        string? instance = null;
        featureInstanceCache?.TryGetInstanceId(ContainerId, out instance);
        foreach ((string trackId, BattlePassTrackData track) in data.TracksInOrder())
        {
            if (track.Locked) continue;
            int step = BattlePassStepReachedPayloadBuilder.ComputeHighestSatisfiedStepIndex0Based(trackId, data);
            if (step < 0) continue;
            if (!_cache.LastStepReachedEmittedByContainerAndTrack.TryGetValue(ContainerId, out Dictionary<string, int>? reported))
                _cache.LastStepReachedEmittedByContainerAndTrack[ContainerId] = reported = [];
            if (reported.TryGetValue(trackId, out int last) && last >= step) continue;
            reported[trackId] = step;
            trackerRegistry.NotifyLiveOpsStepReachedBattlePass(BattlePassStepReachedPayloadBuilder.CreateEvent(
                trackId, step, data, string.IsNullOrWhiteSpace(instance) ? "" : instance, DefaultLiveOpsName, _premiumId));
        }
    }
}
