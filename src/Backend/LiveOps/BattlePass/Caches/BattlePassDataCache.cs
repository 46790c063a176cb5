using Quelto.Norvek.Storage;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>
/// What this device knows of the player's battle passes. Each has a container, a place in the backend's schedule where one season follows the other. What a
/// container's handler works with is the very object that stands here.
/// </summary>
[StorageObject("battlepassdatacache", true, true)]
public sealed class BattlePassDataCache : StorageObject<BattlePassDataCache>
{
    public int SchemaVersion { get; set; } = 3;
    public Dictionary<string, BattlePassData> DataByContainerId { get; set; } = [];

    /// <summary>The season that runs in each container.</summary>
    public Dictionary<string, string> InstanceIdByContainerId { get; set; } = [];
    public Dictionary<string, bool> HasSyncedOnceByContainerId { get; set; } = [];
    public Dictionary<string, DateTime> LastSyncTrustedAtUtcByContainerId { get; set; } = [];

    /// <summary>The highest step of each track that analytics have heard of.</summary>
    public Dictionary<string, Dictionary<string, int>> LastStepReachedEmittedByContainerAndTrack { get; set; } = [];

    internal bool HoldsState => DataByContainerId.Count > 0 || HasSyncedOnceByContainerId.Count > 0 || LastSyncTrustedAtUtcByContainerId.Count > 0
        || LastStepReachedEmittedByContainerAndTrack.Count > 0;

    /// <summary>Forgets a container's season, but not which one it was.</summary>
    internal void RemoveState(string containerId)
    {
        DataByContainerId.Remove(containerId);
        HasSyncedOnceByContainerId.Remove(containerId);
        LastSyncTrustedAtUtcByContainerId.Remove(containerId);
        LastStepReachedEmittedByContainerAndTrack.Remove(containerId);
    }

    /// <summary>Forgets all containers but these, and tells how many had a state.</summary>
    internal int KeepOnly(IReadOnlySet<string> bound)
    {
        int count = DataByContainerId.Count;
        Prune(DataByContainerId, bound);
        Prune(HasSyncedOnceByContainerId, bound);
        Prune(LastSyncTrustedAtUtcByContainerId, bound);
        Prune(LastStepReachedEmittedByContainerAndTrack, bound);
        Prune(InstanceIdByContainerId, bound);
        return count - DataByContainerId.Count;
    }

    internal void ClearState()
    {
        DataByContainerId.Clear();
        HasSyncedOnceByContainerId.Clear();
        LastSyncTrustedAtUtcByContainerId.Clear();
        LastStepReachedEmittedByContainerAndTrack.Clear();
    }

    static void Prune<T>(Dictionary<string, T> map, IReadOnlySet<string> bound)
    {
        foreach (string stale in map.Keys.Where(containerId => !bound.Contains(containerId)).ToArray()) map.Remove(stale);
    }
}
