using Newtonsoft.Json;
using Quelto.Norvek.FeatureInstance.Internal;

namespace Quelto.Norvek.BattlePass.Internal.Analytics;

/// <param name="TrackId">Which track.</param>
/// <param name="ParticipationCount">A battle pass is taken part in once: always 0.</param>
/// <param name="CurrentStep">How many milestones the player has come, up to the highest that he has claimed.</param>
sealed record BattlePassImpressionTrackRowDto(
    [property: JsonProperty("track_id")] string TrackId,
    [property: JsonProperty("participation_count")] int ParticipationCount,
    [property: JsonProperty("current_step")] int CurrentStep);

static class BattlePassImpressionPayloadBuilder
{
    public static string BuildTracksJson(BattlePassData? data) => data == null
        ? ImpressionTracks.Empty
        : JsonConvert.SerializeObject(
            data.TracksInOrder().Select(static entry => new BattlePassImpressionTrackRowDto(entry.Id, 0, ComputeCurrentStep(entry.Track))));

    public static int ComputeCurrentStep(BattlePassTrackData? track) => BattlePassStepReachedPayloadBuilder.FindHighestClaimedStep(track) + 1 ?? 0;
}
