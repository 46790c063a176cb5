namespace Quelto.Norvek.BattlePass;

/// <summary>A track that was paid for and will never open, because its season is over. The player is owed something.</summary>
public class BattlePassDiscardedUnlock
{
    public string? ContainerId { get; set; }
    public string? TrackId { get; set; }
    public string? InstanceId { get; set; }

    public override string ToString() => $"BattlePassDiscardedUnlock(container={ContainerId}, track={TrackId}, instance={InstanceId})";

    internal BattlePassDiscardedUnlock Copy() => new() { ContainerId = ContainerId, TrackId = TrackId, InstanceId = InstanceId };
}

/// <summary>A milestone whose reward was claimed on this device, as the backend is told of it.</summary>
public readonly record struct BattlePassClaimedMilestoneRef(string? TrackId, int MilestoneNum);
