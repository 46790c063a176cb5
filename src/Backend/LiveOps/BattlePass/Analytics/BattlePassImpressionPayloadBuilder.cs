using Newtonsoft.Json;
using Quelto.Norvek.FeatureInstance.Internal;

namespace Quelto.Norvek.BattlePass.Internal.Analytics;

/// <summary>One track of the battle pass, as analytics get it when the player is shown the pass.</summary>
/// <param name="TrackId">Which track.</param>
/// <param name="ParticipationCount">A battle pass is taken part in once: always 0.</param>
/// <param name="CurrentStep">How many milestones the player has come, up to the highest that he has claimed.</param>
sealed record BattlePassImpressionTrackRowDto(
    [property: JsonProperty("track_id")] string TrackId,
    [property: JsonProperty("participation_count")] int ParticipationCount,
    [property: JsonProperty("current_step")] int CurrentStep);

/// <summary>Sums up for analytics how far the player had come when he was shown his battle pass.</summary>
static class BattlePassImpressionPayloadBuilder
{
    public static string BuildTracksJson(BattlePassData? data) => data == null
        ? ImpressionTracks.Empty
        : JsonConvert.SerializeObject(
            data.TracksInOrder().Select(static entry => new BattlePassImpressionTrackRowDto(entry.Id, 0, ComputeCurrentStep(entry.Track))));

    /// <summary>The number of the highest claimed milestone, counted from 1; 0 before the first claim.</summary>
    public static int ComputeCurrentStep(BattlePassTrackData? track) =>
        BattlePassStepReachedPayloadBuilder.FindHighestClaimedStep(track) is { } stepFrom0 ? stepFrom0 + 1 : 0;
}
