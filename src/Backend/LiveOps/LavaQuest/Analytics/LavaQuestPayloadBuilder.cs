using Newtonsoft.Json;
using BrokenKeys = Quelto.Norvek.LavaQuest.LavaQuestLiveOpsStreakBrokenParameterKeys;
using ResurrectedKeys = Quelto.Norvek.LavaQuest.LavaQuestLiveOpsStreakResurrectedParameterKeys;
using StepKeys = Quelto.Norvek.LavaQuest.LavaQuestLiveOpsStepReachedParameterKeys;

namespace Quelto.Norvek.LavaQuest.Internal.Analytics;

/// <summary>How far the player is in the lava quest, as its events tell it.</summary>
/// <param name="TrackId">A live event can have several rows of steps. The quest has one such track, which bears its name.</param>
/// <param name="ParticipationCount">How many runs the player has begun.</param>
/// <param name="CurrentStep">The step of his run.</param>
sealed record LavaQuestTrackRowDto(
    [property: JsonProperty("track_id")] string TrackId,
    [property: JsonProperty("participation_count")] int ParticipationCount,
    [property: JsonProperty("current_step")] int CurrentStep);

/// <summary>Puts together what the lava quest's events tell analytics. The steps of a run count from 0 there: with seven levels the last one is 6.</summary>
static class LavaQuestPayloadBuilder
{
    /// <summary>The name of the feature and of its only track.</summary>
    public const string Name = "lava_quest";

    const string StepReachedEventName = "live_ops_step_reached_lava_quest";
    const string StreakBrokenEventName = "live_ops_streak_broken_lava_quest";
    const string StreakResurrectedEventName = "live_ops_streak_resurrected";

    /// <param name="data">With a run.</param>
    /// <param name="total">The levels of the run, above 0.</param>
    /// <param name="featureInstanceId">Empty when it isn't known.</param>
    public static LavaQuestStepReachedEvent CreateStepReachedEvent(LavaQuestData data, int total, string featureInstanceId)
    {
        LavaQuestRun run = data.Run!;
        int step = Clamp(run.CurrentStep, total);
        return new(StepReachedEventName, new()
        {
            [StepKeys.Name] = Name,
            [StepKeys.TrackId] = Name,
            [StepKeys.CurrentStep] = step,
            [StepKeys.Rewards] = BuildRewards(run.EarnedReward),
            [StepKeys.IsLastStep] = step >= total - 1 || run.State is LavaQuestRunState.Won or LavaQuestRunState.Claimed,
            [StepKeys.FeatureInstanceId] = featureInstanceId,
            [StepKeys.Tracks] = BuildTracksJson(data, step),
        });
    }

    public static LavaQuestStreakBrokenEvent CreateStreakBrokenEvent(LavaQuestData data, string featureInstanceId) => new(StreakBrokenEventName, new()
    {
        [BrokenKeys.Name] = Name,
        [BrokenKeys.TrackId] = Name,
        [BrokenKeys.FailedAtStep] = data.Run!.CurrentStep,
        [BrokenKeys.ResurrectCount] = data.Run.ResurrectCount,
        [BrokenKeys.FeatureInstanceId] = featureInstanceId,
        // The last step that the player has passed is the one before his fall.
        [BrokenKeys.Tracks] = BuildTracksJson(data, Math.Max(0, data.Run.CurrentStep - 1)),
    });

    public static LavaQuestStreakResurrectedEvent CreateStreakResurrectedEvent(LavaQuestData data, string featureInstanceId)
    {
        int step = Clamp(data.Run!.CurrentStep, data.Info?.TotalLevels ?? 0);
        return new(StreakResurrectedEventName, new()
        {
            [ResurrectedKeys.Name] = Name,
            [ResurrectedKeys.TrackId] = Name,
            [ResurrectedKeys.FeatureInstanceId] = featureInstanceId,
            [ResurrectedKeys.StreakLength] = step,
            [ResurrectedKeys.ResurrectCount] = data.Run.ResurrectCount,
            [ResurrectedKeys.Tracks] = BuildTracksJson(data, step),
        });
    }

    public static string BuildImpressionTracksJson(LavaQuestData data) => JsonConvert.SerializeObject(BuildTracks(data, data.Run?.CurrentStep ?? 0));

    /// <summary>The step for analytics; without a known total the step as it is.</summary>
    public static int Clamp(int step, int total) => total >= 1 ? Math.Min(step, total - 1) : step;

    static string BuildTracksJson(LavaQuestData data, int step) => JsonConvert.SerializeObject(new { tracks = BuildTracks(data, step) });

    static LavaQuestTrackRowDto[] BuildTracks(LavaQuestData data, int step) => [new(Name, data.StartedCount, step)];

    static List<IReadOnlyDictionary<string, object>> BuildRewards(Dictionary<string, int> rewards) =>
    [
        .. rewards.OrderBy(static reward => reward.Key, StringComparer.Ordinal)
            .Select(static reward => new Dictionary<string, object> { ["item"] = reward.Key, ["nb_units"] = reward.Value }),
    ];
}
