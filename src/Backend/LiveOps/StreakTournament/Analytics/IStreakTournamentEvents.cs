namespace Quelto.Norvek.StreakTournament;

/// <summary>Tells analytics that the player sees the streak tournament, a race for points, and how he stands in it.</summary>
public interface IStreakTournamentImpressionEvent
{
    string EventName { get; }
    string Name { get; }
    string Placement { get; }
    string ImpressionTriggerType { get; }
    string FeatureInstanceId { get; }
    string TracksJson { get; }

    /// <summary>The player's points.</summary>
    int TokenBalance { get; }

    /// <summary>What a point counts, which rises with the player's streak.</summary>
    int Multiplier { get; }
    int StreakLength { get; }
    int LeaderboardPosition { get; }

    /// <summary>The seconds until the race ends.</summary>
    int DurationRemaining { get; }

    /// <summary>In UTC; empty when it isn't known.</summary>
    string LiveOpsStartDatetime { get; }
    string LiveOpsEndDatetime { get; }
    IReadOnlyDictionary<string, string> Attributes { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters();
}

/// <summary>Tells analytics that something has happened in the race, and how the player stands in it.</summary>
public interface IStreakTournamentLiveOpsGameplayEvent
{
    string EventName { get; }
    string Name { get; }
    string TrackId { get; }
    int CurrentStep { get; }
    IReadOnlyList<IReadOnlyDictionary<string, object>> Rewards { get; }
    string FeatureInstanceId { get; }
    int TokenBalance { get; }
    int Multiplier { get; }
    int StreakLength { get; }
    int LeaderboardPosition { get; }
    int DurationRemaining { get; }
    string LiveOpsStartDatetime { get; }
    string LiveOpsEndDatetime { get; }
    string TracksJson { get; }
    IReadOnlyDictionary<string, string> Attributes { get; }
}

/// <summary>Tells analytics that the player has the points for a milestone, which brings him a reward.</summary>
public interface IStreakTournamentStepReachedEvent : IStreakTournamentLiveOpsGameplayEvent
{
    bool IsLastStep { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsStepReachedParameters();
}

/// <summary>Tells analytics that the race is over.</summary>
public interface IStreakTournamentEndedEvent : IStreakTournamentLiveOpsGameplayEvent
{
    IReadOnlyDictionary<string, object> ToLiveOpsEndedParameters();
}
