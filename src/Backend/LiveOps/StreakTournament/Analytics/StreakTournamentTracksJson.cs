using Newtonsoft.Json;
using Keys = Quelto.Norvek.StreakTournament.StreakTournamentImpressionParameterKeys;

namespace Quelto.Norvek.StreakTournament.Internal.Analytics;

/// <summary>How far the player is in the streak tournament, as its events tell it.</summary>
/// <param name="TrackId">A live event can have several rows of steps. The tournament has one such track: its milestones.</param>
/// <param name="ParticipationCount">In how many cycles the player took part.</param>
/// <param name="CurrentStep">The highest milestone that his points reach.</param>
/// <param name="CompletedRewards">The last milestone whose reward he has claimed.</param>
/// <param name="TrackLength">How many milestones there are.</param>
sealed record StreakTournamentImpressionTrackRowDto(
    [property: JsonProperty("track_id")] string TrackId,
    [property: JsonProperty("participation_count")] int ParticipationCount,
    [property: JsonProperty("current_step")] int CurrentStep,
    [property: JsonProperty("completed_rewards")] int CompletedRewards,
    [property: JsonProperty("track_length")] int TrackLength);

static class StreakTournamentTracksJson
{
    public static string Build(StreakTournamentData data)
    {
        StreakTournamentRaceData race = data.Race ?? new();
        int reached = race.Milestones.Where(one => one.RequiredProgress <= race.Progress).Select(static one => one.MilestoneNum).DefaultIfEmpty().Max();
        return JsonConvert.SerializeObject(new[]
        {
            new StreakTournamentImpressionTrackRowDto(
                Keys.AnalyticsTrackIdMilestone, data.CycleParticipationCount, reached, race.LastClaimedMilestoneNum, race.Milestones.Count),
        });
    }
}
