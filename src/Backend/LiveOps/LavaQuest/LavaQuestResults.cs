namespace Quelto.Norvek.LavaQuest;

/// <summary>Whether a run of the lava quest has begun: a climb through levels to a prize, which a defeat ends.</summary>
public enum LavaQuestStartStatus
{
    Ok,
    BlockedUnclaimedPrize,

    /// <summary>The pause after the last defeat isn't over, or the current cycle of the quest.</summary>
    Cooldown,

    /// <summary>The server still knows a run that goes on, and has to hear how it ended.</summary>
    RequiresSync,
    OnlineRequired,
    RunInProgress,

    /// <summary>The player has had the prize of this cycle.</summary>
    AlreadyClaimed,
}

/// <summary>What the server says to a report of the run on this device.</summary>
public enum LavaQuestSyncStatus
{
    Ok,

    /// <summary>The run belongs to a cycle of the quest that is over.</summary>
    StaleCycle,

    /// <summary>The server knows another run, or none.</summary>
    StaleRunId,
}

/// <summary>What a won level has brought.</summary>
public enum LavaQuestLevelWinStatus
{
    Ok,

    /// <summary>It was the last level: the run is won.</summary>
    QuestComplete,
    NoActiveRun,

    /// <summary>The player had won as many levels already.</summary>
    InvalidProgress,

    /// <summary>The level counts, but the server hasn't said how many levels win the run.</summary>
    IndeterminateTotal,
}

public enum LavaQuestLevelLoseStatus { Ok, NoActiveRun, InvalidStep }

/// <summary>Whether a lost run goes on.</summary>
public enum LavaQuestResurrectStatus
{
    Ok,

    /// <summary>There is no run at all.</summary>
    NoActiveRun,
    LimitReached,

    /// <summary>There is a run, but it isn't lost.</summary>
    NoLostRun,
}

/// <summary>Whether the player gets the prize of a won run.</summary>
public enum LavaQuestClaimStatus { Ok, NoWonRun, Already }

public class LavaQuestStartResult
{
    public LavaQuestStartStatus Status { get; set; }
    public LavaQuestData? Data { get; set; }
}

public class LavaQuestSyncResult
{
    public LavaQuestSyncStatus Status { get; set; }
    public LavaQuestData? Data { get; set; }
}

public class LavaQuestLevelWinResult
{
    public LavaQuestLevelWinStatus Status { get; set; }
    public LavaQuestData? Data { get; set; }
}

public class LavaQuestLevelLoseResult
{
    public LavaQuestLevelLoseStatus Status { get; set; }
    public LavaQuestData? Data { get; set; }
}

public class LavaQuestResurrectResult
{
    public LavaQuestResurrectStatus Status { get; set; }
    public LavaQuestData? Data { get; set; }
}

public class LavaQuestClaimResult
{
    public LavaQuestClaimStatus Status { get; set; }

    /// <summary>How much of what. The caller hands it out.</summary>
    public Dictionary<string, int> Rewards { get; set; } = [];
    public LavaQuestData? Data { get; set; }
}

/// <summary>What the next synchronisation tells the server about the run on this device.</summary>
public class LavaQuestLocalRunSnapshot
{
    public int RunId { get; set; }
    public int CurrentStep { get; set; }
    public int ResurrectCount { get; set; }

    /// <summary>Unix seconds: of the defeat when the run is lost, else of this report.</summary>
    public long UpdatedAtUnix { get; set; }
    public LavaQuestRunState RunStatus { get; set; }
}
