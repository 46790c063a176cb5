using Quelto.Norvek.StreakTournament.Internal.Analytics;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <summary>An event of the streak tournament for analytics. Each tells how the player stands in the race.</summary>
abstract class StreakTournamentEvent(StreakTournamentStanding standing)
{
    public int TokenBalance => standing.TokenBalance;
    public int Multiplier => standing.Multiplier;
    public int StreakLength => standing.StreakLength;
    public int LeaderboardPosition => standing.LeaderboardPosition;
    public int DurationRemaining => standing.DurationRemaining;
    public string LiveOpsStartDatetime => standing.Start;
    public string LiveOpsEndDatetime => standing.End;

    protected void AddStandingTo(Dictionary<string, object> parameters) => standing.AddTo(parameters);
}
