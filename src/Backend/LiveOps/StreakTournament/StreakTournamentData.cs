namespace Quelto.Norvek.StreakTournament;

public enum StreakTournamentRaceStatus { Running, Finished }

/// <summary>What is known of the tournament in one container. It is changed in place, so whoever holds it sees later changes, too.</summary>
public class StreakTournamentData
{
    /// <summary>The cycle that the server named last.</summary>
    public StreakTournamentInfo? CurrentCycleInfo { get; set; }
    public StreakTournamentRaceStatus Status { get; set; }

    /// <summary>Null until a synchronisation has brought the player into the cycle's race.</summary>
    public StreakTournamentRaceData? Race { get; set; }
    public int CycleParticipationCount { get; set; }
}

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

/// <summary>The player's race of one cycle against participants that the server makes up.</summary>
public class StreakTournamentRaceData
{
    public int CycleId { get; set; }

    /// <summary>The player's points.</summary>
    public int Progress { get; set; }

    /// <summary>How many wins in a row count; a place in <see cref="StreakMultipliers"/>.</summary>
    public int CurrentMultiplierStep { get; set; }
    public List<StreakTournamentMilestone> Milestones { get; set; } = [];

    /// <summary>0 when none is claimed.</summary>
    public int LastClaimedMilestoneNum { get; set; }

    /// <summary>All participants, the player among them.</summary>
    public List<PlayerData> Leaderboard { get; set; } = [];

    /// <summary>By their ids.</summary>
    public Dictionary<string, StreakTournamentProgressItem> ProgressItems { get; set; } = [];
    public List<int> StreakMultipliers { get; set; } = [];
    public List<StreakTournamentLeaderboardRankReward> LeaderboardRewards { get; set; } = [];

    /// <summary>What a point counts at that step of the streak.</summary>
    internal int GetMultiplierValue(int step) =>
        StreakMultipliers is { Count: > 0 } multipliers ? multipliers[Math.Clamp(step, 0, multipliers.Count - 1)] : 1;
}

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

    /// <summary>For each one, before the multiplier. Below 1 is a mistake of the server's.</summary>
    public int EarnedScore { get; set; }
}

public class StreakTournamentLeaderboardRankReward
{
    public int Rank { get; set; }
    public Dictionary<string, int> Rewards { get; set; } = [];
}

public class StreakTournamentConfig
{
    public int CycleDurationSecs { get; set; }
}
