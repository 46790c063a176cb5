/*
 * Holds the field names of the lava quest's analytics events, one class per event.
 * LavaQuestImpressionEvent takes the keys of its two dictionaries from the first class. Names that
 * several events share, such as "tracks", are repeated in each class, so renaming one means
 * changing it in each of them.
 */
namespace Quelto.Norvek.LavaQuest;

public static class LavaQuestImpressionParameterKeys
{
    /// <summary>
    /// Being compile-time constants, these are copied into the assemblies that use them, which keep
    /// the old text until they are built again.
    /// </summary>
    public const string Name = "name";
    public const string ImpressionTriggerType = "impression_trigger_type";
    public const string Placement = "placement";
    public const string FeatureInstanceId = "feature_instance_id";
    public const string Tracks = "tracks";
    /// <summary>
    /// From here down, the keys of this class appear in Attributes but not in
    /// ToLiveOpsImpressionParameters.
    /// </summary>
    public const string ContainerId = "container_id";
    public const string StartedCount = "started_count";
    public const string RunState = "run_state";
    public const string CurrentStep = "current_step";
    public const string CurrentSurvivors = "current_survivors";
    public const string ResurrectCount = "resurrect_count";
}

public static class LavaQuestLiveOpsStepReachedParameterKeys
{
    public const string Name = "name";
    public const string TrackId = "track_id";
    public const string CurrentStep = "current_step";
    public const string CompletedRewards = "completed_rewards";
    public const string Rewards = "rewards";
    public const string IsLastStep = "is_last_step";
    public const string FeatureInstanceId = "feature_instance_id";
    public const string Tracks = "tracks";
}

/// <summary>
/// Has failed_at_step where the impression and step-reached classes have current_step, so a
/// comparison of steps across events must read both names.
/// </summary>
public static class LavaQuestLiveOpsStreakBrokenParameterKeys
{
    public const string Name = "name";
    public const string TrackId = "track_id";
    public const string FailedAtStep = "failed_at_step";
    public const string ResurrectCount = "resurrect_count";
    public const string FeatureInstanceId = "feature_instance_id";
    public const string Tracks = "tracks";
}

public static class LavaQuestLiveOpsStreakResurrectedParameterKeys
{
    public const string Name = "name";
    public const string TrackId = "track_id";
    public const string FeatureInstanceId = "feature_instance_id";
    public const string StreakLength = "streak_length";
    public const string ResurrectCount = "resurrect_count";
    public const string Tracks = "tracks";
}
