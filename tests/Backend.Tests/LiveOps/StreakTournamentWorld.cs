/*
 * Puts one tournament container into a small world where the same object is the server, the
 * listener for analytics and the record of events. Open builds the container and connects it, With
 * loads a state and empties the record, and Sync runs one report against a scripted answer. Cache,
 * clock and record belong to the world and outlast a container, so opening a new one acts like a
 * restart. Calls end at once, which lets tests check results without waiting.
 */
using Quelto.Norvek;
using Quelto.Norvek.StreakTournament;
using Quelto.Norvek.StreakTournament.Internal;

namespace Backend.Tests.LiveOps;

/// <summary>One container of the tournament, with a server that answers what the test wants.</summary>
sealed class StreakTournamentWorld : IStreakTournamentClient, IStreakTournamentEventTracker
{
    readonly StreakTournamentTrackerRegistry trackers = new();
    readonly StreakTournamentFeatureInstanceAssociationCache instances = new();
    /// <summary>
    /// Until a test calls Sync, a report gets an empty result.
    /// </summary>
    Func<StreakTournamentSyncInput, StreakTournamentSyncResult> onSync = static _ => new();

    public StreakTournamentWorld()
    {
        // The listener is registered before the container exists, so no event of the container can
        // come too early for it.
        trackers.Register(this);
        Tournament = Open();
    }

    public event OnIsReadyDelegate? OnIsReady { add { } remove { } }

    public SetTime Time { get; } = new();
    public StreakTournamentDataCache Cache { get; } = new();
    public StreakTournamentContainerHandler Tournament { get; private set; }

    /// <summary>What the container and analytics told.</summary>
    public List<string> Told { get; } = [];
    public StreakTournamentInfo? CurrentCycle { get; set; }
    /// <summary>
    /// Holds the latest event of either kind, step reached or race ended. Impressions go to Told
    /// instead.
    /// </summary>
    public IStreakTournamentLiveOpsGameplayEvent? LastEvent { get; private set; }
    public bool IsReady => true;

    public StreakTournamentRaceData Race => Tournament.CurrentData!.Race!;

    /// <summary>A race with milestones at 10, 20 and 30 points.</summary>
    public static StreakTournamentData Answer(int cycle = 1, int progress = 0, int step = 0, int claimed = 0, bool isFinished = false) => new()
    {
        CurrentCycleInfo = new() { CycleId = cycle, Timing = new() { StartDeltaSeconds = 3600, EndDeltaSeconds = -3600 } },
        Status = isFinished ? StreakTournamentRaceStatus.Finished : StreakTournamentRaceStatus.Running,
        CycleParticipationCount = 3,
        Race = new()
        {
            CycleId = cycle,
            Progress = progress,
            CurrentMultiplierStep = step,
            LastClaimedMilestoneNum = claimed,
            Milestones = [.. new[] { 1, 2, 3 }.Select(static number => new StreakTournamentMilestone
            {
                MilestoneNum = number, RequiredProgress = 10 * number, Rewards = new() { ["2"] = 100 * number },
            })],
            StreakMultipliers = [1, 2, 3],
            ProgressItems = new() { ["boss"] = new() { ItemId = "boss", EarnedScore = 4 }, ["broken"] = new() { ItemId = "broken" } },
            Leaderboard = [new() { Id = "bot" }, new() { Id = "me", PositionInRanking = 2 }],
        },
    };

    /// <summary>As after a new start of the game.</summary>
    public StreakTournamentContainerHandler Open()
    {
        // The container gets this object as its client, and "me" as the player, which matches the
        // second place in the leaderboard of Answer.
        Tournament = new("tournament", this, Cache, static () => { }, Time, static () => { }, null, trackers, instances, static () => "me");
        // The handlers write into one list in the order they are called, so tests can compare the
        // order across different events. They are attached after the constructor, so whatever it
        // might raise is not recorded.
        Tournament.OnDataUpdated += _ => Told.Add("updated");
        Tournament.OnProgressChanged += (points, applied) => Told.Add($"{points} points, {applied} new");
        Tournament.OnPersonalMilestoneClaimable += milestone => Told.Add("reached " + milestone.MilestoneNum);
        Tournament.OnPersonalMilestoneClaimed += milestone => Told.Add("claimed " + milestone.MilestoneNum);
        Tournament.OnStreakMultiplierAdvanced += (step, value) => Told.Add($"step {step} counts {value}");
        Tournament.OnStreakBroken += step => Told.Add("broken to " + step);
        Tournament.OnRaceFinished += _ => Told.Add("finished");
        return Tournament;
    }

    public StreakTournamentWorld With(StreakTournamentData data)
    {
        Tournament.ProcessDataUpdate(data);
        // Emptied after the data is taken in, so that a test sees what its own steps cause and not
        // the loading.
        Told.Clear();
        return this;
    }

    /// <param name="answer">Gives it to the report. Whatever it does besides happens while the report is on its way.</param>
    public void Sync(Func<StreakTournamentSyncInput, StreakTournamentSyncResult> answer)
    {
        // Stays in force after this call, so a later report gets the same answer until the next
        // Sync.
        onSync = answer;
        Told.Clear();
        // The scripted client does not wait for anything, so the task must be done when it comes
        // back. The check also stops the test when the sync has failed.
        Assert.True(Tournament.SyncAsync().IsCompletedSuccessfully);
    }

    /// <summary>
    /// The answer runs inside the call, before the container gets the result. An exception from it
    /// ends up in the task.
    /// </summary>
    public async Task<StreakTournamentSyncResult> SyncAsync(StreakTournamentSyncInput input, CancellationToken cancellationToken = default) => onSync(input);
    public async Task<StreakTournamentInfo?> GetCurrentCycleAsync(string containerId, CancellationToken cancellationToken = default) => CurrentCycle;
    public async Task<Dictionary<string, StreakTournamentConfig>> GetConfigsAsync(string[]? containerIds, CancellationToken cancellationToken = default) => [];
    /// <summary>
    /// Leaderboard rewards cannot be claimed in this world, and trying it fails loudly.
    /// </summary>
    public Task<StreakTournamentClaimLeaderboardRewardResult> ClaimLeaderboardRewardAsync(
        string containerId, int cycleId, CancellationToken cancellationToken = default) => throw new NotSupportedException();

    public void OnStreakTournamentImpression(IStreakTournamentImpressionEvent impression) => Told.Add(string.Join(", ", impression.Attributes.Values));
    public void OnLiveOpsStepReachedStreakTournament(IStreakTournamentStepReachedEvent stepReached) => LastEvent = stepReached;
    public void OnLiveOpsEndedStreakTournament(IStreakTournamentEndedEvent ended) => LastEvent = ended;
}
