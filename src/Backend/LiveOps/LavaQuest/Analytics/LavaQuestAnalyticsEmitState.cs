namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>What analytics have heard of a container's runs already.</summary>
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
