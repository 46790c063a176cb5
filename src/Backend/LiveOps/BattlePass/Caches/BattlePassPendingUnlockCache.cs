using Quelto.Norvek.Storage;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>The journal of tracks that the player has paid for, so that no payment is ever lost.</summary>
[StorageObject("battlepasspendingunlock", true, true)]
public sealed class BattlePassPendingUnlockCache : StorageObject<BattlePassPendingUnlockCache>
{
    /// <summary>The backend still has to open them. In order of payment.</summary>
    public List<PendingTrackUnlock> Unlocks { get; set; } = [];

    /// <summary>Tracks that will never open. They stay until the application has made up for them.</summary>
    public List<BattlePassDiscardedUnlock> Discarded { get; set; } = [];

    /// <summary>Gives up the payments for tracks that can't open any more, and returns copies of them.</summary>
    internal List<BattlePassDiscardedUnlock> Discard(Predicate<PendingTrackUnlock> isLost)
    {
        List<BattlePassDiscardedUnlock> lost = [.. Unlocks.FindAll(isLost).Select(static unlock => unlock.ToDiscarded())];
        Unlocks.RemoveAll(isLost);
        Discarded.AddRange(lost.Select(static unlock => unlock.Copy()));
        return lost;
    }
}

/// <summary>A track that the player has paid for, and that isn't open yet.</summary>
public sealed class PendingTrackUnlock
{
    public string? ContainerId { get; set; }
    public string? TrackId { get; set; }

    /// <summary>The season that was paid for.</summary>
    public string? InstanceId { get; set; }

    internal BattlePassDiscardedUnlock ToDiscarded() => new() { ContainerId = ContainerId, TrackId = TrackId, InstanceId = InstanceId };
}
