namespace Quelto.Norvek.StreakTournament;

/// <summary>Takes the events of the tournament to some analytics.</summary>
public interface IStreakTournamentEventTracker
{
    void OnStreakTournamentImpression(IStreakTournamentImpressionEvent impression);
    void OnLiveOpsStepReachedStreakTournament(IStreakTournamentStepReachedEvent stepReached);
    void OnLiveOpsEndedStreakTournament(IStreakTournamentEndedEvent ended);
}

public interface IStreakTournamentTrackerRegistry
{
    void Register(IStreakTournamentEventTracker tracker);
}

/// <summary>For the application to report that it shows the tournament.</summary>
public interface IStreakTournamentImpressionApi
{
    /// <summary>For the only tournament that there is.</summary>
    void TrackStreakTournamentImpression(string? placement, string? impressionTriggerType);
    void TrackStreakTournamentImpressionForContainer(string? containerId, string? placement, string? impressionTriggerType);
}
