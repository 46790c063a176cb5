namespace Quelto.Norvek.StreakTournament;

/// <summary>What the server says to a report of the player's race for points, which takes one cycle of the tournament.</summary>
public enum StreakTournamentSyncStatus
{
    Ok,

    /// <summary>The race belongs to a cycle that is over.</summary>
    StaleCycle,

    /// <summary>The player has to claim the reward for his rank in the last race first.</summary>
    BlockedUnclaimed,
    OnlineRequired,
}

/// <summary>Whether the player gets the reward for his rank in the race.</summary>
public enum StreakTournamentClaimLeaderboardRewardStatus { Ok, NotFinished, AlreadyClaimed, OnlineRequired }

/// <summary>What a question for the tournament's current cycle has brought.</summary>
public enum StreakTournamentGetCurrentCycleStatus
{
    Ok,
    OnlineRequired,

    /// <summary>A new cycle has begun: the race of the last one is dropped.</summary>
    CycleChanged,

    /// <summary>The answer is older than the race on this device.</summary>
    CycleIgnored,
}

/// <summary>Whether the player's points count.</summary>
public enum StreakTournamentAddProgressStatus { Ok, NoActiveRace, InvalidDelta, RaceFinished }

/// <summary>Whether there are points for what the player has done.</summary>
public enum StreakTournamentRecordProgressItemStatus
{
    Ok,
    NoActiveRace,
    UnknownItem,
    InvalidQuantity,
    RaceFinished,

    /// <summary>The server knows the item, but gives no points for it.</summary>
    MisconfiguredItem,
}

/// <summary>Whether points count more after the player's win.</summary>
public enum StreakTournamentStreakWinStatus { Ok, NoActiveRace, MaxMultiplierReached, RaceFinished }

/// <summary>Whether the player's defeat has ended his streak.</summary>
public enum StreakTournamentStreakLossStatus { Ok, NoActiveRace, RaceFinished }

/// <summary>Whether the player gets the reward of a milestone.</summary>
public enum StreakTournamentClaimMilestoneStatus
{
    Ok,

    /// <summary>The player hasn't enough points, or the race is over.</summary>
    NotReachable,
    AlreadyClaimed,

    /// <summary>The reward of an earlier milestone has to be claimed first.</summary>
    OutOfOrder,
    NoActiveRace,
}

/// <summary>What a synchronisation tells the server of the race on this device.</summary>
public class StreakTournamentSyncInput
{
    public string ContainerId { get; set; } = "";
    public int CycleId { get; set; }
    public int Progress { get; set; }
    public int CurrentMultiplierStep { get; set; }
    public int LastClaimedMilestoneNum { get; set; }
}

public class StreakTournamentSyncResult
{
    public StreakTournamentSyncStatus Status { get; set; }
    public StreakTournamentData? Data { get; set; }
}

public class StreakTournamentGetCurrentCycleResult
{
    public StreakTournamentGetCurrentCycleStatus Status { get; set; }
    public StreakTournamentInfo? Info { get; set; }
    public StreakTournamentData? Data { get; set; }
}

public class StreakTournamentAddProgressResult
{
    public StreakTournamentAddProgressStatus Status { get; set; }
    public StreakTournamentData? Data { get; set; }

    /// <summary>The points that were added, after the multiplier.</summary>
    public int AppliedDelta { get; set; }
}

public class StreakTournamentRecordProgressItemResult
{
    public StreakTournamentRecordProgressItemStatus Status { get; set; }
    public StreakTournamentData? Data { get; set; }

    /// <summary>The points that were added, after the multiplier.</summary>
    public int EarnedScore { get; set; }
}

public class StreakTournamentStreakWinResult
{
    public StreakTournamentStreakWinStatus Status { get; set; }
    public StreakTournamentData? Data { get; set; }
    public int NewMultiplierStep { get; set; }
    public int MultiplierValue { get; set; }
}

public class StreakTournamentStreakLossResult
{
    public StreakTournamentStreakLossStatus Status { get; set; }
    public StreakTournamentData? Data { get; set; }
    public int ResetMultiplierStep { get; set; }
    public int MultiplierValue { get; set; }
}

public class StreakTournamentClaimMilestoneResult
{
    public StreakTournamentClaimMilestoneStatus Status { get; set; }
    public StreakTournamentData? Data { get; set; }
    public StreakTournamentMilestone? Milestone { get; set; }
    public Dictionary<string, int> Rewards { get; set; } = [];
}

public class StreakTournamentClaimLeaderboardRewardResult
{
    public StreakTournamentClaimLeaderboardRewardStatus Status { get; set; }
    public StreakTournamentData? Data { get; set; }
}
