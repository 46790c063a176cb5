namespace Quelto.Norvek.LavaQuest;

/// <summary>What this device knows of the pause after a defeat, for testers.</summary>
public class LavaQuestCooldownDebugInfo
{
    public DateTime? TrueLossAtUtc { get; set; }

    /// <summary>When the rest of the pause was measured.</summary>
    public DateTime? EstimateLostAtUtc { get; set; }
    public double? CooldownSeconds { get; set; }
    public DateTime? EstimateEndUtc { get; set; }

    /// <summary>What the next synchronisation says about the time of the defeat.</summary>
    public long? SyncUpdatedAtUnix { get; set; }
    public double? EstimateAnchorDriftSeconds { get; set; }
    public bool IsServerAuthoritative { get; set; }
    public bool ShouldConfirmSoon { get; set; }
    public double? ServerCooldownEndDeltaSeconds { get; set; }
}
