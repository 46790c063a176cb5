using Quelto.Norvek.Storage;

namespace FrameWork;

/// <summary>Where device and cloud hold different versions, the side that has written more often wins.</summary>
public sealed class SequenceConflictResolver : IConflictResolver
{
    public Task<ConflictResolution> Resolve(IReadOnlyList<ConflictInfo> conflicts, CancellationToken cancellationToken)
    {
        int remoteWins = conflicts.Count(conflict => conflict.RemoteSequence > conflict.LocalSequence);
        int localWins = conflicts.Count(conflict => conflict.LocalSequence > conflict.RemoteSequence);
        string counts = $"[SequenceConflictResolver] 冲突解决: 数量={conflicts.Count}, localWins={localWins}, remoteWins={remoteWins}, 结果=";
        if (remoteWins > 0 && remoteWins >= localWins)
        {
            DLog.LogError(counts + "UseRemote（本地修改被丢弃）");
            return Task.FromResult(ConflictResolution.UseRemote);
        }
        DLog.Log(counts + nameof(ConflictResolution.UseLocal));
        return Task.FromResult(ConflictResolution.UseLocal);
    }
}
