using Quelto.Norvek.BattlePass.Diagnostics;

namespace Quelto.Norvek.BattlePass.Internal;

// What the backend answers takes the place of what this device knew, but for the rewards that were claimed here: those stay claimed.
sealed partial class BattlePassContainerHandler
{
    /// <summary>Takes over what the backend has answered.</summary>
    /// <param name="serverData">The backend's answer; null changes nothing.</param>
    /// <param name="reportedMilestones">The answer should know of these claims; of none when it answers something else than a report.</param>
    /// <param name="reportedInfiniteClaims">How many claims of the infinite reward the answer should know of.</param>
    public void ApplyServerSnapshot(
        BattlePassData? serverData, IReadOnlyCollection<BattlePassClaimedMilestoneRef>? reportedMilestones = null, int reportedInfiniteClaims = 0)
    {
        if (serverData == null || IsOver) return;
        if (CurrentData != null) MergeNeverRevoke(CurrentData, serverData, reportedMilestones ?? [], reportedInfiniteClaims);
        CurrentData = serverData;
        _snapshots++;
        _cache.HasSyncedOnceByContainerId[ContainerId] = true;
        if (trustedTimeService != null) _cache.LastSyncTrustedAtUtcByContainerId[ContainerId] = trustedTimeService.UtcNow;
        // A track that is gone counts as new for analytics should it come back.
        if (_cache.LastStepReachedEmittedByContainerAndTrack.TryGetValue(ContainerId, out Dictionary<string, int>? reported))
            foreach (string vanished in reported.Keys.Except(serverData.Tracks.Keys).ToArray()) reported.Remove(vanished);
        TryEmitLiveOpsStepReachedBattlePass();
        Publish();
    }

    /// <summary>
    /// Adds to the backend's answer what the player has claimed here. What he claimed after the report isn't in its balance yet either, and he could spend the
    /// same tokens twice.
    /// </summary>
    static void MergeNeverRevoke(
        BattlePassData local, BattlePassData server, IReadOnlyCollection<BattlePassClaimedMilestoneRef> reportedMilestones, int reportedInfiniteClaims)
    {
        if (server.InfiniteClaimCount < reportedInfiniteClaims)
        {
            BattlePassLogger.Service.Warn(
                $"Never-revoke: server reported InfiniteClaimCount={server.InfiniteClaimCount} below local {local.InfiniteClaimCount}; keeping local. " +
                "Persistent divergence means the server is not applying the reported count.");
        }
        int newClaims = local.InfiniteClaimCount - Math.Max(server.InfiniteClaimCount, reportedInfiniteClaims);
        if (newClaims > 0 && server.InfiniteReward is { } reward)
        {
            server.AddToBalance(reward.Requirements, -newClaims);
            server.AddToBalance(reward.Rewards, newClaims);
        }
        server.InfiniteClaimCount = Math.Max(server.InfiniteClaimCount, local.InfiniteClaimCount);
        foreach ((string trackId, int number, _) in BattlePassDataInspection.GetMilestonesByStatus(local, "", BattlePassMilestoneStatus.Claimed))
        {
            if (server.FindTrack(trackId)?.Milestones.GetValueOrDefault(number) is not { Status: BattlePassMilestoneStatus.Unclaimed } milestone) continue;
            milestone.Status = BattlePassMilestoneStatus.Claimed;
            if (!reportedMilestones.Contains(new(trackId, number)))
            {
                server.AddToBalance(milestone.Rewards);
                continue;
            }
            BattlePassLogger.Service.Warn($"Never-revoke: server still reports track='{trackId}' milestone={number} as Unclaimed " +
                "after it was reported Claimed; keeping local Claimed.");
        }
    }
}
