namespace Quelto.Norvek.StreakTournament;

public enum StreakTournamentSyncStatus { Ok, StaleCycle, BlockedUnclaimed, OnlineRequired }

public enum StreakTournamentClaimLeaderboardRewardStatus { Ok, NotFinished, AlreadyClaimed, OnlineRequired }

public enum StreakTournamentGetCurrentCycleStatus { Ok, OnlineRequired, CycleChanged, CycleIgnored }

public enum StreakTournamentAddProgressStatus { Ok, NoActiveRace, InvalidDelta, RaceFinished }

public enum StreakTournamentRecordProgressItemStatus { Ok, NoActiveRace, UnknownItem, InvalidQuantity, RaceFinished, MisconfiguredItem }

public enum StreakTournamentStreakWinStatus { Ok, NoActiveRace, MaxMultiplierReached, RaceFinished }

public enum StreakTournamentStreakLossStatus { Ok, NoActiveRace, RaceFinished }

public enum StreakTournamentClaimMilestoneStatus { Ok, NotReachable, AlreadyClaimed, OutOfOrder, NoActiveRace }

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
