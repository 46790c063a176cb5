/*
 * Runs one LavaQuestContainerHandler without a game or a network, by being both its server client
 * and its tracker. A test sets the state with With, gives the server's answers through Sync or
 * StartAnswer, and then reads Told, Saves and Starts. Time, Cache and the trackers last as long as
 * the world, while Open puts a new handler on top of them, so what that one knows of earlier play
 * comes from the cache. The client's methods finish before they return, so nothing has to be
 * waited for.
 */
using Quelto.Norvek;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.LavaQuest.Internal;

namespace Backend.Tests.LiveOps;

/// <summary>One container of the quest, with a server that answers what the test wants.</summary>
sealed class LavaQuestWorld : ILavaQuestClient, ILavaQuestEventTracker
{
    /// <summary>
    /// Seconds from an answer to the end of its cycle. Answer sends it negated, as it does with the
    /// cooldown.
    /// </summary>
    public const int CycleSeconds = 3600;

    readonly LavaQuestTrackerRegistry trackers = new();
    /// <summary>
    /// Answers with an empty result until Sync puts another in its place, which then stays for
    /// later reports too.
    /// </summary>
    Func<LavaQuestLocalRunSnapshot?, LavaQuestSyncResult> onSync = static _ => new();

    public LavaQuestWorld()
    {
        // Comes before Open, so that the first handler already finds its tracker.
        trackers.Register(this);
        Quest = Open();
    }

    /// <summary>
    /// IsReady is constantly true, so there is nothing to raise. The empty accessors satisfy the
    /// interface without keeping subscribers.
    /// </summary>
    public event OnIsReadyDelegate? OnIsReady { add { } remove { } }

    public SetTime Time { get; } = new();
    public LavaQuestDataCache Cache { get; } = new();
    public LavaQuestContainerHandler Quest { get; private set; }

    /// <summary>What the container and analytics told.</summary>
    public List<string> Told { get; } = [];
    public int Saves { get; private set; }

    public LavaQuestStartResult StartAnswer { get; set; } = new();
    public int Starts { get; private set; }
    public bool IsReady => true;

    /// <summary>
    /// Only for use once the handler has data with a run; before that it throws.
    /// </summary>
    public LavaQuestRun Run => Quest.CurrentData!.Run!;

    /// <summary>What the server sends of a run with three levels.</summary>
    public static LavaQuestData Answer(int runId = 1, LavaQuestRunState state = LavaQuestRunState.Active, int step = 0, int? cooldown = null, int maxFailures = 0) => new()
    {
        Run = new() { RunId = runId, State = state, CurrentStep = step, SurvivorsPerStep = [9, 5, 4, 3] },
        StartedCount = runId,
        Cooldown = cooldown == null ? null : new() { EndDeltaSeconds = -cooldown.Value },
        Info = new()
        {
            TotalLevels = 3,
            Prize = new() { ["6"] = 80 },
            CurrentCycleTiming = new() { EndDeltaSeconds = -CycleSeconds },
            ResurrectSettings = new() { MaxResurrect = 1 },
            FailureConfig = new() { MaxFailures = maxFailures, FailureCooldownSeconds = 300 },
        },
    };

    /// <summary>As after a new start of the game.</summary>
    public LavaQuestContainerHandler Open()
    {
        // A save is only counted. The Cache object itself carries the data over to the next
        // handler.
        Quest = new("quest", this, Cache, () => Saves++, Time, null, trackers);
        Quest.OnDataUpdated += _ => Told.Add("updated");
        Quest.OnRunStarted += _ => Told.Add("started");
        Quest.OnRunWon += _ => Told.Add("won");
        Quest.OnRunLost += _ => Told.Add("lost");
        Quest.OnRunResurrected += _ => Told.Add("resurrected");
        Quest.OnRewardClaimed += _ => Told.Add("claimed");
        return Quest;
    }

    /// <summary>The server has that state.</summary>
    public LavaQuestWorld With(LavaQuestData data)
    {
        Quest.ApplyServerSnapshot(data, updateTrustedTimeCycleAnchor: true);
        // Applying the state may raise events of its own. They are dropped, so that Told begins
        // with what the test does next.
        Told.Clear();
        return this;
    }

    public void Sync(LavaQuestData? answer, LavaQuestSyncStatus status = LavaQuestSyncStatus.Ok) => Sync(_ => new() { Status = status, Data = answer });

    /// <param name="answer">Gives it to the report. Whatever it does besides happens while the report is on its way.</param>
    public void Sync(Func<LavaQuestLocalRunSnapshot?, LavaQuestSyncResult> answer)
    {
        onSync = answer;
        // The client answers at once, so the handler has to finish at once as well. A failed or
        // pending synchronisation shows up here and not in a later assertion.
        Assert.True(Quest.SyncAsync().IsCompletedSuccessfully);
    }

    /// <summary>
    /// Blocking is harmless because the client's answer is there before the call returns.
    /// </summary>
    public LavaQuestStartStatus Start() => Quest.StartAsync().GetAwaiter().GetResult().Status;

    /// <summary>
    /// It awaits nothing, but being async it turns an exception thrown by the answer into a failed
    /// task, as a real call would give.
    /// </summary>
    public async Task<LavaQuestSyncResult> SyncAsync(string containerId, LavaQuestLocalRunSnapshot? localRunSnapshot, CancellationToken cancellationToken = default) =>
        onSync(localRunSnapshot);

    public async Task<LavaQuestStartResult> StartAsync(string containerId, CancellationToken cancellationToken = default)
    {
        // Counts the calls that reach the server, so a start that the handler refuses by itself
        // leaves the number as it was.
        Starts++;
        return StartAnswer;
    }

    public async Task<Dictionary<string, LavaQuestConfig>> GetConfigsAsync(string[]? containerIds, CancellationToken cancellationToken = default) => [];

    /// <summary>
    /// Joins the values in the order of the attributes, so expected lines depend on that order too.
    /// </summary>
    public void OnLavaQuestImpression(ILavaQuestImpressionEvent impression) => Told.Add(string.Join(", ", impression.Attributes.Values));
    /// <summary>
    /// Reads the parameters as they go out to analytics, under their names there, and not the
    /// properties of the event.
    /// </summary>
    public void OnLiveOpsStepReachedLavaQuest(ILavaQuestLiveOpsStepReachedLavaQuestEvent stepReached) =>
        Told.Add($"step {stepReached.ToLiveOpsStepReachedParameters()["current_step"]} {stepReached.ToLiveOpsStepReachedParameters()["is_last_step"]}");
    public void OnLiveOpsStreakResurrected(ILavaQuestLiveOpsStreakResurrectedEvent streakResurrected) =>
        Told.Add($"up at {streakResurrected.ToLiveOpsStreakResurrectedParameters()["streak_length"]}");
    public void OnLiveOpsStreakBrokenLavaQuest(ILavaQuestLiveOpsStreakBrokenLavaQuestEvent streakBroken) =>
        Told.Add($"down at {streakBroken.ToLiveOpsStreakBrokenParameters()["failed_at_step"]}");
}
