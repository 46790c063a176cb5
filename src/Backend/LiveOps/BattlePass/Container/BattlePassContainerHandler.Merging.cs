using Quelto.Norvek.BattlePass.Diagnostics;

namespace Quelto.Norvek.BattlePass.Internal;

// What the backend answers replaces the local state, but for what was claimed here.
sealed partial class BattlePassContainerHandler
{
    /// <param name="serverData">Null changes nothing.</param>
    /// <param name="claimsWereReported">The answer should know of all claims.</param>
    public void ApplyServerSnapshot(BattlePassData? serverData, bool claimsWereReported)
    {
        if (serverData == null || IsOver) return;
        if (CurrentData != null) MergeNeverRevoke(CurrentData, serverData, claimsWereReported);
        CurrentData = serverData;
        _cache.HasSyncedOnceByContainerId[ContainerId] = true;
        if (trustedTimeService != null) _cache.LastSyncTrustedAtUtcByContainerId[ContainerId] = trustedTimeService.UtcNow;
        if (_cache.LastStepReachedEmittedByContainerAndTrack.TryGetValue(ContainerId, out Dictionary<string, int>? reported))
            foreach (string vanished in reported.Keys.Except(serverData.Tracks.Keys).ToArray()) reported.Remove(vanished);
        TryEmitLiveOpsStepReachedBattlePass();
        Publish();
    }

    static void MergeNeverRevoke(BattlePassData local, BattlePassData server, bool claimsWereReported)
    {
        if (server.InfiniteClaimCount < local.InfiniteClaimCount)
        {
            if (claimsWereReported)
            {
                BattlePassLogger.Service.Warn(
                    $"Never-revoke: server reported InfiniteClaimCount={server.InfiniteClaimCount} below local {local.InfiniteClaimCount}; keeping local. " +
                    "Persistent divergence means the server is not applying the reported count.");
            }
            server.InfiniteClaimCount = local.InfiniteClaimCount;
        }
        foreach ((string trackId, int number, _) in BattlePassDataInspection.GetMilestonesByStatus(local, "", BattlePassMilestoneStatus.Claimed))
        {
            if (server.FindTrack(trackId)?.Milestones.GetValueOrDefault(number) is not { } milestone) continue;
            if (claimsWereReported && milestone.Status != BattlePassMilestoneStatus.Claimed)
            {
                BattlePassLogger.Service.Warn($"Never-revoke: server still reports track='{trackId}' milestone={number} as Unclaimed " +
                    "after it was reported Claimed; keeping local Claimed.");
            }
            milestone.Status = BattlePassMilestoneStatus.Claimed;
        }
    }
}
