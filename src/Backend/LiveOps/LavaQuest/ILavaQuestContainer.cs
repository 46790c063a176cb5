namespace Quelto.Norvek.LavaQuest;

/// <summary>What keeps the next run from starting: the pause after a defeat, or the quest's current cycle, which has to end first.</summary>
public enum LavaQuestNextStartTimeGate { None, PostDefeatCooldown, CurrentCycleEnd, Both }

/// <summary>
/// The lava quest in one container, a place in the server's schedule of live events. In a run the player climbs level by level, beside a crowd of which fewer
/// and fewer are left. At the top there is a prize; a defeat ends the run, unless he resurrects it. A run starts at the server; after that all happens on this
/// device, and the server hears of it with the next synchronisation. Everything here belongs to the main thread.
/// </summary>
public interface ILavaQuestContainer
{
    string ContainerId { get; }

    /// <summary>True once something is known, from the server or from the last start of the game.</summary>
    bool IsInitialized { get; }
    LavaQuestData? CurrentData { get; }
    bool IsRunActive { get; }

    bool IsCooldownElapsed { get; }
    TimeSpan TimeUntilCooldownElapsed { get; }
    TimeSpan TimeUntilNextStartEligible { get; }
    TimeSpan TimeUntilCurrentCycleEnds { get; }
    LavaQuestNextStartTimeGate DominantNextStartTimeGate { get; }
    bool IsNextStartTimeGateElapsed { get; }

    /// <summary>Whether a run can begin, as far as this device knows.</summary>
    bool CanStartLocal { get; }
    bool CanResurrect { get; }

    /// <summary>The pause is nearly over by this device's own reckoning: ask the server before the player taps.</summary>
    bool ShouldConfirmCooldownSoon { get; }

    event Action<LavaQuestData>? OnDataUpdated;
    event Action<LavaQuestRun>? OnRunStarted;
    event Action<LavaQuestRun>? OnRunWon;
    event Action<LavaQuestRun>? OnRunLost;
    event Action<LavaQuestRun>? OnRunResurrected;
    event Action<LavaQuestRun>? OnRewardClaimed;

    Task<LavaQuestData?> SyncAsync(CancellationToken cancellationToken = default);
    Task<LavaQuestStartResult> StartAsync(CancellationToken cancellationToken = default);

    /// <summary>Several levels at once: the player has now won so many.</summary>
    LavaQuestLevelWinResult ProgressTo(int targetStepNum);
    LavaQuestLevelWinResult LevelWin();
    LavaQuestLevelLoseResult LevelLose();
    LavaQuestResurrectResult Resurrect();

    /// <summary>The caller hands the rewards out.</summary>
    LavaQuestClaimResult Claim();
    Task<LavaQuestConfig?> GetConfigsAsync(CancellationToken cancellationToken = default);
}
