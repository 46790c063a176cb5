using Newtonsoft.Json;
using Quelto.Norvek.FeatureInstance.Internal;

namespace Quelto.Norvek.DailyRewards.Internal.Analytics;

/// <summary>One track of the daily rewards, as analytics get it when the player is shown them.</summary>
public sealed class ImpressionTrackSummaryDto
{
    [JsonProperty("track_id")] public string TrackId { get; set; } = "";

    /// <summary>How often the player has begun the track.</summary>
    [JsonProperty("participation_count")] public int ParticipationCount { get; set; }
    [JsonProperty("current_step")] public int CurrentStep { get; set; }
    [JsonProperty("track_length")] public int TrackLength { get; set; }
    [JsonProperty("completed_rewards")] public int CompletedRewards { get; set; }
}

/// <summary>Sums up for analytics how far the player has come with his daily rewards.</summary>
public static class DailyRewardImpressionPayloadBuilder
{
    public static string BuildTracksJson(DailyRewardData? data) =>
        data == null ? ImpressionTracks.Empty : JsonConvert.SerializeObject(data.Tracks.Select(Summarize), Formatting.None);

    public static int SumParticipationCounts(DailyRewardData? data) => data?.Tracks.Sum(static track => track.ParticipationCount) ?? 0;
    public static int ReadStreakLength(DailyRewardData? data) => data?.Streak?.StreakLength ?? 0;

    static ImpressionTrackSummaryDto Summarize(DailyRewardTrack track) => new()
    {
        TrackId = track.TrackId ?? "",
        ParticipationCount = track.ParticipationCount,
        CurrentStep = track.CurrentStep,
        TrackLength = track.Steps.Count,
        CompletedRewards = track.Steps.Count(static goal => goal.Status == DailyRewardTrackGoalStatus.Claimed),
    };
}
