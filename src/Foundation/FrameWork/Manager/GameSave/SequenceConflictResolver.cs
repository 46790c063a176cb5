using Quelto.Norvek.Storage;

namespace FrameWork;

/// <summary>
/// Where device and cloud hold different games of a player, the one that has come further goes on. The other is kept aside if anything is lost with
/// it.
/// </summary>
public sealed class SequenceConflictResolver : IConflictResolver
{
    // The cloud's game for which the device's last made way.
    Progress madeWayFor;

    public Task<ConflictResolution> Resolve(IReadOnlyList<ConflictInfo> conflicts, CancellationToken cancellationToken)
    {
        Dictionary<Type, IStorageObject> device = conflicts.ToDictionary(static one => one.LocalObject!.GetType(), static one => one.LocalObject!);
        Dictionary<Type, IStorageObject> cloud = conflicts.ToDictionary(static one => one.RemoteObject!.GetType(), static one => one.RemoteObject!);
        ConflictResolution resolution = Progress.IsCloudAhead(device, cloud) ? ConflictResolution.UseRemote : ConflictResolution.UseLocal;
        DLog.Log($"[SequenceConflictResolver] 冲突解决: 数量={conflicts.Count}, 结果={resolution}");
        GameSaveManager saves = GameSaveManager.Instance;
        string userId = saves.AccountService?.UserId ?? "";
        if (resolution == ConflictResolution.UseLocal)
        {
            if (Progress.HasNews(cloud, device)) saves.KeepReplaced(userId, cloud);
        }
        // Before the start's merge the device's game still lies in its save files. That merge decides about it, and keeps a copy if need be.
        else if (saves.CloudReady && Progress.HasNews(device))
        {
            // Whoever plays on while the cloud's game comes in brings this question again: the later copy takes the place of the one just made.
            Progress next = Progress.Of(cloud);
            saves.KeepReplaced(userId, device, next == madeWayFor);
            madeWayFor = next;
        }
        return Task.FromResult(resolution);
    }
}
