namespace LocalServer.LiveOps.StreakTournament;

/// <summary>A player's tournament. There is always a race: the next one takes the place of the last when that is over and its reward is claimed.</summary>
sealed class StreakTournamentState
{
    public int Participations { get; set; }
    public StreakTournamentRace? Race { get; set; }

    public StreakTournamentRace RaceAt(long now)
    {
        // One that is yet to begin is from when the clock was ahead, and would last until then.
        if (Race?.Begun > now) Race = null;
        if (Race is { } race && !(race.IsClaimed && race.IsOver(now))) return race;
        Participations++;
        // A game takes a race of the same cycle for the same race, and testers may end one early.
        return Race = new() { Begun = now, CycleId = Math.Max(StreakTournamentRace.CycleAt(now), (Race?.CycleId ?? 0) + 1) };
    }
}

sealed class StreakTournamentRace
{
    public const int CycleDuration = 3 * 86_400;

    public int CycleId { get; init; }

    /// <summary>When the player took it up. Nobody knows it of old ones.</summary>
    public long Begun { get; init; }
    public int Progress { get; set; }
    public int MultiplierStep { get; set; }
    public int LastClaimedMilestone { get; set; }

    /// <summary>The reward for the place among the participants.</summary>
    public bool IsClaimed { get; set; }

    /// <summary>Testers have ended it before its time.</summary>
    public bool IsStopped { get; set; }

    /// <summary>Points that testers gave to participants.</summary>
    public Dictionary<string, int> BotScores { get; set; } = [];

    /// <summary>With its cycle; at once when testers have ended the one before.</summary>
    public long Starts => Begun > 0 && CycleId > CycleAt(Begun) ? Begun : (long)CycleId * CycleDuration;
    public long Ends => Starts + CycleDuration;

    public static int CycleAt(long time) => (int)(time / CycleDuration);

    public bool IsOver(long now) => IsStopped || now >= Ends;

    /// <summary>
    /// Takes over what the player has done on his device. Only a streak can end, and not by one that doesn't know his latest points; the rest never
    /// falls.
    /// </summary>
    public void Merge(Wire.StreakTournamentSyncReq report)
    {
        if (report.CycleId != CycleId) return;
        if (report.Progress >= Progress) (Progress, MultiplierStep) = (report.Progress, report.CurrentMultiplierStep);
        LastClaimedMilestone = Math.Max(LastClaimedMilestone, report.LastClaimedMilestoneNum);
    }
}
