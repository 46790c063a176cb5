namespace Quelto.Norvek.StreakTournament;

public enum StreakTournamentRaceStatus { Running, Finished }

/// <summary>
/// What is known of the player's streak tournament in one container, a place in the server's schedule. It is changed in place, so whoever holds it sees later
/// changes, too.
/// </summary>
public class StreakTournamentData
{
    /// <summary>The cycle that the server named last.</summary>
    public StreakTournamentInfo? CurrentCycleInfo { get; set; }
    public StreakTournamentRaceStatus Status { get; set; }

    /// <summary>Null until a synchronisation has brought the player into the cycle's race.</summary>
    public StreakTournamentRaceData? Race { get; set; }

    /// <summary>In how many cycles the player has raced.</summary>
    public int CycleParticipationCount { get; set; }
}

/// <summary>A cycle of the tournament: the time that one race takes.</summary>
public class StreakTournamentInfo
{
    public CycleTiming? Timing { get; set; }

    /// <summary>A later cycle has a higher one.</summary>
    public int CycleId { get; set; }
    public Dictionary<string, string> Tags { get; set; } = [];
}

/// <summary>A cycle as seen from the answer that carried it: seconds since its start and its end, below 0 for what lies ahead.</summary>
public class CycleTiming
{
    public int StartDeltaSeconds { get; set; }
    public int EndDeltaSeconds { get; set; }
}

/// <summary>
/// The player's race for points against participants whom the server makes up. It brings him rewards at milestones on the way, and for his rank at the end.
/// </summary>
public class StreakTournamentRaceData
{
    public int CycleId { get; set; }

    /// <summary>The player's points.</summary>
    public int Progress { get; set; }

    /// <summary>
    /// The player's place in <see cref="StreakMultipliers"/>. Each win leads him on by one, up to the last place, and a defeat back to the first.
    /// </summary>
    public int CurrentMultiplierStep { get; set; }
    public List<StreakTournamentMilestone> Milestones { get; set; } = [];

    /// <summary>The last milestone whose reward the player has claimed; 0 without one.</summary>
    public int LastClaimedMilestoneNum { get; set; }

    /// <summary>All participants, the player among them.</summary>
    public List<PlayerData> Leaderboard { get; set; } = [];

    /// <summary>What brings points, by the items' ids.</summary>
    public Dictionary<string, StreakTournamentProgressItem> ProgressItems { get; set; } = [];

    /// <summary>What a point counts without a streak, after one win, after two in a row, and so on.</summary>
    public List<int> StreakMultipliers { get; set; } = [];
    public List<StreakTournamentLeaderboardRankReward> LeaderboardRewards { get; set; } = [];

    /// <summary>What a point counts at that step of the streak.</summary>
    internal int GetMultiplierValue(int step) =>
        StreakMultipliers is { Count: > 0 } multipliers ? multipliers[Math.Clamp(step, 0, multipliers.Count - 1)] : 1;
}

/// <summary>A number of points that brings the player a reward.</summary>
public class StreakTournamentMilestone
{
    public int MilestoneNum { get; set; }
    public int RequiredProgress { get; set; }
    public Dictionary<string, int> Rewards { get; set; } = [];
    public Dictionary<string, string> Tags { get; set; } = [];
}

/// <summary>Something that the player does for points.</summary>
public class StreakTournamentProgressItem
{
    public string? ItemId { get; set; }

    /// <summary>The points for each time, before the streak multiplies them. Below 1 is a mistake of the server's.</summary>
    public int EarnedScore { get; set; }
}

/// <summary>What the player gets who has that rank at the end of the race.</summary>
public class StreakTournamentLeaderboardRankReward
{
    public int Rank { get; set; }
    public Dictionary<string, int> Rewards { get; set; } = [];
}

public class StreakTournamentConfig
{
    public int CycleDurationSecs { get; set; }
}
