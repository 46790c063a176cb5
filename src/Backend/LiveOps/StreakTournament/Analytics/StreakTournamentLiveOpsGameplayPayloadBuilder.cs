using TrackIds = Quelto.Norvek.StreakTournament.StreakTournamentImpressionParameterKeys;

namespace Quelto.Norvek.StreakTournament.Internal.Analytics;

/// <summary>Puts together what the events of a race in the streak tournament tell analytics.</summary>
static class StreakTournamentLiveOpsGameplayPayloadBuilder
{
    public const string LiveOpsStepReachedEventName = "live_ops_step_reached_streak_tournament";
    public const string LiveOpsEndedEventName = "live_ops_ended_streak_tournament";

    /// <param name="milestone">The milestone for which the player has the points.</param>
    /// <param name="data">With a race.</param>
    /// <param name="featureInstanceId">Or "unknown".</param>
    /// <param name="standing">How the player stands in the race.</param>
    public static IStreakTournamentStepReachedEvent CreateStepReachedEvent(
        StreakTournamentMilestone milestone, StreakTournamentData data, string featureInstanceId, StreakTournamentStanding standing) =>
        new StreakTournamentLiveOpsGameplayEvent(
            LiveOpsStepReachedEventName, TrackIds.AnalyticsTrackIdMilestone, milestone.MilestoneNum, BuildRewards(milestone),
            milestone.MilestoneNum >= data.Race!.Milestones.Max(static one => one.MilestoneNum),
            featureInstanceId, StreakTournamentTracksJson.Build(data), standing);

    /// <summary>The race counts as a track of one step: its end. The rewards are those of the last milestone that the player has claimed.</summary>
    public static IStreakTournamentEndedEvent CreateEndedEvent(StreakTournamentData data, string featureInstanceId, StreakTournamentStanding standing)
    {
        StreakTournamentRaceData race = data.Race!;
        StreakTournamentMilestone? claimed = race.LastClaimedMilestoneNum > 0
            ? race.Milestones.Find(one => one.MilestoneNum == race.LastClaimedMilestoneNum)
            : null;
        return new StreakTournamentLiveOpsGameplayEvent(
            LiveOpsEndedEventName, TrackIds.AnalyticsTrackIdStreakTournament, currentStep: 1, BuildRewards(claimed), isLastStep: null,
            featureInstanceId, StreakTournamentTracksJson.Build(data), standing);
    }

    static List<IReadOnlyDictionary<string, object>> BuildRewards(StreakTournamentMilestone? milestone) =>
        [.. (milestone?.Rewards ?? []).Select(static reward => new Dictionary<string, object> { ["item"] = reward.Key, ["nb_units"] = reward.Value })];
}
