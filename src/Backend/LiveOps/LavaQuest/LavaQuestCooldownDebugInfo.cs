namespace Quelto.Norvek.LavaQuest;

/// <summary>What this device knows of the pause between a defeat in the lava quest and the next run, for testers.</summary>
public class LavaQuestCooldownDebugInfo
{
    /// <summary>When the player lost his run.</summary>
    public DateTime? TrueLossAtUtc { get; set; }

    /// <summary>When the rest of the pause was measured: at the defeat, or later, when the server told it.</summary>
    public DateTime? EstimateLostAtUtc { get; set; }

    /// <summary>The rest of the pause at that measurement.</summary>
    public double? CooldownSeconds { get; set; }
    public DateTime? EstimateEndUtc { get; set; }

    /// <summary>What the next synchronisation says about the time of the defeat.</summary>
    public long? SyncUpdatedAtUnix { get; set; }

    /// <summary>How long after the defeat the rest of the pause was measured.</summary>
    public double? EstimateAnchorDriftSeconds { get; set; }

    /// <summary>Whether the server told the rest of the pause, and this device didn't reckon it from the quest's rules.</summary>
    public bool IsServerAuthoritative { get; set; }

    /// <summary>Whether a pause that this device reckoned itself is nearly over, so that the server had better be asked.</summary>
    public bool ShouldConfirmSoon { get; set; }

    /// <summary>The end of the pause in seconds before the server's last answer: below 0 it was still to come.</summary>
    public double? ServerCooldownEndDeltaSeconds { get; set; }
}
