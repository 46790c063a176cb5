namespace LocalServer.LiveOps.StreakTournament;

/// <summary>
/// A player's streak tournament. There is always a race: the next one takes the place of the last when that is over and its reward is claimed.
/// </summary>
sealed class StreakTournamentState
{
    public int Participations { get; set; }
    public StreakTournamentRace? Race { get; set; }

    public StreakTournamentRace RaceAt(long now)
    {
        // A race that begins in the future was made while the clock was ahead, and would last until then.
        if (Race?.Begun > now) Race = null;
        if (Race is { } race && !(race.IsClaimed && race.IsOver(now))) return race;
        Participations++;
        // The game tells races apart by their cycles. So each gets a higher one, even if testers have ended the last race early.
        return Race = new() { Begun = now, CycleId = Math.Max(StreakTournamentRace.CycleAt(now), (Race?.CycleId ?? 0) + 1) };
    }
}

/// <summary>The player's race for points against bots, in one cycle of three days.</summary>
sealed class StreakTournamentRace
{
    public const int CycleDuration = 3 * 86_400;

    public int CycleId { get; init; }

    /// <summary>When the player entered the race; 0 in races from before that was kept.</summary>
    public long Begun { get; init; }

    /// <summary>The player's points.</summary>
    public int Progress { get; set; }

    /// <summary>The place in the list of multipliers to which the player's wins in a row have brought him.</summary>
    public int MultiplierStep { get; set; }
    public int LastClaimedMilestone { get; set; }

    /// <summary>The reward for the place among the participants.</summary>
    public bool IsClaimed { get; set; }

    /// <summary>Testers have ended it before its time.</summary>
    public bool IsStopped { get; set; }

    /// <summary>Points that testers gave to participants.</summary>
    public Dictionary<string, int> BotScores { get; set; } = [];

    /// <summary>The race begins with its cycle, or as soon as the player enters it when testers have ended the one before early.</summary>
    public long Starts => Begun > 0 && CycleId > CycleAt(Begun) ? Begun : (long)CycleId * CycleDuration;
    public long Ends => Starts + CycleDuration;

    public static int CycleAt(long time) => (int)(time / CycleDuration);

    public bool IsOver(long now) => IsStopped || now >= Ends;

    /// <summary>
    /// Takes over what the player has done on his device. Points and claims never fall. A streak can end, but a device that doesn't know the player's latest
    /// points has no say in it.
    /// </summary>
    public void Merge(Wire.StreakTournamentSyncReq report)
    {
        if (report.CycleId != CycleId) return;
        if (report.Progress >= Progress) (Progress, MultiplierStep) = (report.Progress, report.CurrentMultiplierStep);
        LastClaimedMilestone = Math.Max(LastClaimedMilestone, report.LastClaimedMilestoneNum);
    }
}
