/*
 * Names the fields and track ids that the tournament's events send to analytics. One class serves
 * impressions and the other serves steps and ends, with the texts for shared fields held in both.
 * As public constants they are compiled into the assemblies that use them, so a changed text
 * reaches those only when they are rebuilt.
 */
namespace Quelto.Norvek.StreakTournament;

public static class StreakTournamentImpressionParameterKeys
{
    public const string Name = "name";
    public const string ImpressionTriggerType = "impression_trigger_type";
    public const string Placement = "placement";
    public const string FeatureInstanceId = "feature_instance_id";
    public const string Tracks = "tracks";
    /// <summary>
    /// This key and the six after it are what StreakTournamentStanding writes for all the
    /// tournament's events, not just impressions.
    /// </summary>
    public const string TokenBalance = "token_balance";
    public const string Multiplier = "multiplier";
    public const string StreakLength = "streak_length";
    public const string LeaderboardPosition = "leaderboard_position";
    public const string DurationRemaining = "duration_remaining";
    public const string LiveOpsStartDatetime = "live_ops_start_datetime";
    public const string LiveOpsEndDatetime = "live_ops_end_datetime";

    /// <summary>
    /// Marks the milestone row inside the tracks JSON as well as a step event, so the two can be
    /// matched.
    /// </summary>
    public const string AnalyticsTrackIdMilestone = "milestone";
    public const string AnalyticsTrackIdStreakTournament = "streak_tournament";
}

public static class StreakTournamentStepReachedParameterKeys
{
    public const string Name = "name";
    public const string TrackId = "track_id";
    public const string CurrentStep = "current_step";
    public const string Rewards = "rewards";
    public const string IsLastStep = "is_last_step";
    public const string FeatureInstanceId = "feature_instance_id";
    public const string Tracks = "tracks";
    /// <summary>
    /// From here on the texts must stay equal to the impression's, since the standing is written
    /// with those constants.
    /// </summary>
    public const string TokenBalance = "token_balance";
    public const string Multiplier = "multiplier";
    public const string StreakLength = "streak_length";
    public const string LeaderboardPosition = "leaderboard_position";
    public const string DurationRemaining = "duration_remaining";
    public const string LiveOpsStartDatetime = "live_ops_start_datetime";
    public const string LiveOpsEndDatetime = "live_ops_end_datetime";
}
