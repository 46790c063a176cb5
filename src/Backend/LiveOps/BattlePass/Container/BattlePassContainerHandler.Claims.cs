/*
 * Lets the player claim milestone rewards, one or all at once, and the infinite reward. Each claim
 * first checks the state, then changes CurrentData in place, and calls PublishClaim only when
 * something was claimed. PublishClaim reports newly reached steps to analytics and then calls
 * Publish. Nothing can be claimed before the container has synced once. The steps already reported
 * are kept in _cache by container and track.
 */
using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.BattlePass.Internal.Analytics;

namespace Quelto.Norvek.BattlePass.Internal;

// The rewards that the player claims. They are his at once, and the backend hears of it with the next synchronisation. No claim asks whether his tokens have
// reached the milestone: whoever offers it has to know.
sealed partial class BattlePassContainerHandler
{
    const string DefaultLiveOpsName = "battle_pass";

    public BattlePassClaimResult ClaimReward(string? trackId, int milestoneNum)
    {
        BattlePassClaimResult result = TryClaimLocal(trackId, milestoneNum);
        if (result.Success) PublishClaim();
        return result;
    }

    /// <summary>
    /// Makes the same checks as TryClaimLocal, but changes nothing and logs no warning.
    /// </summary>
    public bool CanClaim(string? trackId, int milestoneNum) => HasSyncedOnce && FindClaimable(trackId, milestoneNum) != null;

    public BattlePassClaimAllPendingResult ClaimAllPendingRewards()
    {
        BattlePassClaimAllPendingResult all = new();
        if (!HasSyncedOnce) return all;
        foreach ((string trackId, int number, _) in BattlePassDataInspection.GetMilestonesByStatus(CurrentData, "", BattlePassMilestoneStatus.Unclaimed))
        {
            BattlePassClaimResult result = TryClaimLocal(trackId, number);
            all.Success |= result.Success;
            // Milestones may reward the same item, so amounts are summed by key: 50 from one and
            // 100 from another give 150.
            foreach ((string key, int amount) in result.ClaimedRewards) all.ClaimedRewards[key] = all.ClaimedRewards.GetValueOrDefault(key) + amount;
        }
        // Published once after the loop, however many milestones were claimed.
        if (all.Success) PublishClaim();
        return all;
    }

    /// <summary>Buys the reward that can be had again and again, for tokens.</summary>
    public BattlePassInfiniteClaimResult ClaimInfiniteReward()
    {
        BattlePassClaimInfiniteStatus status = CheckInfiniteReward();
        if (status != BattlePassClaimInfiniteStatus.Ok) return new() { Status = status };
        BattlePassData data = CurrentData!;
        // The check above has made sure that each cost is covered: a cost of 100 takes a balance
        // of 250 down to 150 before the rewards are added.
        data.AddToBalance(data.InfiniteReward!.Requirements, -1);
        data.AddToBalance(data.InfiniteReward.Rewards);
        data.InfiniteClaimCount++;
        PublishClaim();
        return new() { Success = true, Status = status, ClaimedRewards = new(data.InfiniteReward.Rewards), Data = data };
    }

    /// <summary>
    /// The first check that fails decides the status, so a player who is both at the limit and
    /// short of tokens gets MaxClaimsReached.
    /// </summary>
    BattlePassClaimInfiniteStatus CheckInfiniteReward()
    {
        if (!HasSyncedOnce || CurrentData is not { } data) return BattlePassClaimInfiniteStatus.NotSynced;
        if (data.InfiniteReward is not { Enabled: true } reward) return BattlePassClaimInfiniteStatus.NotEligible;
        // A MaxClaims of 0 or less means no limit. With 3, a claim passes at a count of 2 and is
        // refused at 3.
        bool hasLimit = reward.MaxClaims > 0;
        if (hasLimit && data.InfiniteClaimCount >= reward.MaxClaims) return BattlePassClaimInfiniteStatus.MaxClaimsReached;
        // A token missing from the balance counts as 0. Without any requirements the reward is
        // free.
        bool canPay = reward.Requirements.All(cost => data.Balance.GetValueOrDefault(cost.Key) >= cost.Value);
        return canPay ? BattlePassClaimInfiniteStatus.Ok : BattlePassClaimInfiniteStatus.InsufficientBalance;
    }

    /// <summary>
    /// Doesn't publish, so that ClaimAllPendingRewards can call it many times; the caller has to do
    /// it after a success.
    /// </summary>
    BattlePassClaimResult TryClaimLocal(string? trackId, int milestoneNum)
    {
        if (!HasSyncedOnce)
        {
            BattlePassLogger.Service.Warn($"ClaimReward refused: container '{ContainerId}' has never synced. Player must come online once to start the pass.");
            return new();
        }
        if (FindClaimable(trackId, milestoneNum) is not { } milestone) return new();
        // From now on FindClaimable returns null for this milestone, so its rewards can't be added
        // twice.
        milestone.Status = BattlePassMilestoneStatus.Claimed;
        CurrentData!.AddToBalance(milestone.Rewards);
        return new() { Success = true, ClaimedRewards = new(milestone.Rewards), Data = CurrentData };
    }

    /// <summary>
    /// Null when there is no data, the track is unknown or locked, or the milestone is unknown or
    /// not Unclaimed.
    /// </summary>
    BattlePassMilestoneData? FindClaimable(string? trackId, int milestoneNum)
    {
        if (CurrentData?.FindTrack(trackId) is not { Locked: false } track) return null;
        return track.Milestones.GetValueOrDefault(milestoneNum) is { Status: BattlePassMilestoneStatus.Unclaimed } milestone ? milestone : null;
    }

    void PublishClaim()
    {
        // Rewards go into the same balance that milestones are measured by, so a claim can itself
        // lift the player to a higher step.
        TryEmitLiveOpsStepReachedBattlePass();
        Publish();
    }

    /// <summary>Tells analytics how far the player's tokens reach on each track. They hear of each step once, also over restarts.</summary>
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
            // Only a step above the last reported one goes out. After 2, a step of 1 or 2 is
            // skipped, and a jump to 4 sends one event, for 4.
            if (reported.TryGetValue(trackId, out int last) && last >= step) continue;
            reported[trackId] = step;
            trackerRegistry.NotifyLiveOpsStepReachedBattlePass(BattlePassStepReachedPayloadBuilder.CreateEvent(
                trackId, step, data, string.IsNullOrWhiteSpace(instance) ? "" : instance, DefaultLiveOpsName, _premiumId));
        }
    }
}
