namespace Quelto.Norvek.StreakTournament;

/// <summary>Hears what the player does in the streak tournament, and takes it to some analytics. The application implements it.</summary>
public interface IStreakTournamentEventTracker
{
    void OnStreakTournamentImpression(IStreakTournamentImpressionEvent impression);
    void OnLiveOpsStepReachedStreakTournament(IStreakTournamentStepReachedEvent stepReached);
    void OnLiveOpsEndedStreakTournament(IStreakTournamentEndedEvent ended);
}

/// <summary>Knows all trackers of the streak tournament.</summary>
public interface IStreakTournamentTrackerRegistry
{
    void Register(IStreakTournamentEventTracker tracker);
}

/// <summary>For the application to report that it shows the streak tournament.</summary>
public interface IStreakTournamentImpressionApi
{
    /// <summary>Reports it for the only container: the place in the server's schedule where the tournament is on. With several, one has to be named.</summary>
    /// <param name="placement">Where in the application the tournament is shown, as "main_menu".</param>
    /// <param name="impressionTriggerType">"click" when the player has opened it, or "automatic".</param>
    void TrackStreakTournamentImpression(string? placement, string? impressionTriggerType);
    void TrackStreakTournamentImpressionForContainer(string? containerId, string? placement, string? impressionTriggerType);
}
