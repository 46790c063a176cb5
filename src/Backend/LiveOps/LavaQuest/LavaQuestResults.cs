namespace Quelto.Norvek.LavaQuest;

public enum LavaQuestStartStatus { Ok, BlockedUnclaimedPrize, Cooldown, RequiresSync, OnlineRequired, RunInProgress, AlreadyClaimed }

public enum LavaQuestSyncStatus { Ok, StaleCycle, StaleRunId }

public enum LavaQuestLevelWinStatus { Ok, QuestComplete, NoActiveRun, InvalidProgress, IndeterminateTotal }

public enum LavaQuestLevelLoseStatus { Ok, NoActiveRun, InvalidStep }

public enum LavaQuestResurrectStatus { Ok, NoActiveRun, LimitReached, NoLostRun }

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
