namespace Quelto.Norvek.StreakTournament;

/// <summary>The player sees the tournament.</summary>
public interface IStreakTournamentImpressionEvent
{
    string EventName { get; }
    string Name { get; }
    string Placement { get; }
    string ImpressionTriggerType { get; }
    string FeatureInstanceId { get; }
    string TracksJson { get; }
    int TokenBalance { get; }
    int Multiplier { get; }
    int StreakLength { get; }
    int LeaderboardPosition { get; }

    /// <summary>In seconds.</summary>
    int DurationRemaining { get; }

    /// <summary>In UTC; empty when it isn't known.</summary>
    string LiveOpsStartDatetime { get; }
    string LiveOpsEndDatetime { get; }
    IReadOnlyDictionary<string, string> Attributes { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsImpressionParameters();
}

/// <summary>Something has happened in the race.</summary>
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

/// <summary>The player has the points for a milestone.</summary>
public interface IStreakTournamentStepReachedEvent : IStreakTournamentLiveOpsGameplayEvent
{
    bool IsLastStep { get; }

    IReadOnlyDictionary<string, object> ToLiveOpsStepReachedParameters();
}

/// <summary>The race is over.</summary>
public interface IStreakTournamentEndedEvent : IStreakTournamentLiveOpsGameplayEvent
{
    IReadOnlyDictionary<string, object> ToLiveOpsEndedParameters();
}
