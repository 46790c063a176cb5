namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>
/// The last of each kind of event that analytics have heard of the player's runs in the lava quest. It is stored, so that they hear of none twice.
/// </summary>
public sealed class LavaQuestAnalyticsEmitState
{
    public int? StepReachedRunId { get; set; }
    public int StepReachedLiveOpsStep { get; set; } = -1;
    public int? StreakResurrectedRunId { get; set; }
    public int StreakResurrectedResurrectCount { get; set; } = -1;
    public int? StreakBrokenRunId { get; set; }
    public int? StreakBrokenResurrectCount { get; set; }
    public int? StreakBrokenFailedAtStep { get; set; }
}
