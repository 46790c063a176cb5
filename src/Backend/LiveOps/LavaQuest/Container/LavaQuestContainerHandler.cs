/*
 * Holds the state of one container and the helpers on which its moves, gates and server calls
 * rest. The constructor takes up what the cache has stored; after that, moves made here go through
 * Persist, while an answer from the server replaces CurrentData in ApplyServerSnapshot, which then
 * lets RaiseTransition compare the old run with the new one. Run, ActiveRun and LostRun are read
 * afresh from CurrentData, so they follow either change. Shutdown empties CurrentData, after which
 * moves find no run and are refused.
 */
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.LavaQuest.Diagnostics;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <inheritdoc cref="ILavaQuestContainer"/>
sealed partial class LavaQuestContainerHandler : ILavaQuestContainer, IContainerHandler
{
    public const string FeatureId = "lava_quest";

    readonly ILavaQuestClient _client;
    readonly LavaQuestDataCache _cache;
    readonly Action _requestFlush;
    readonly ITrustedTimeService _trustedTimeService;
    /// <summary>
    /// When null, StartCoreAsync skips the check of the connection and asks the server straight
    /// away.
    /// </summary>
    readonly IConnectivityService? _connectivityService;
    readonly LavaQuestTrackerRegistry? _trackerRegistry;
    readonly ILavaQuestFeatureInstanceAssociationCache? _featureInstanceCache;

    /// <summary>
    /// Needed because a request may outlast the handler: ApplyServerSnapshot looks at it before it
    /// would fill CurrentData and the cache again.
    /// </summary>
    bool _isShutDown;

    /// <param name="cache">Shared by all containers; what it holds of this one is what the handler begins with.</param>
    /// <param name="requestFlush">Asks for the cache to be saved.</param>
    public LavaQuestContainerHandler(
        string containerId, ILavaQuestClient client, LavaQuestDataCache cache, Action requestFlush, ITrustedTimeService trustedTimeService,
        IConnectivityService? connectivityService = null, LavaQuestTrackerRegistry? trackerRegistry = null,
        ILavaQuestFeatureInstanceAssociationCache? featureInstanceCache = null)
    {
        ArgumentNullException.ThrowIfNull(containerId);
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(cache);
        ArgumentNullException.ThrowIfNull(requestFlush);
        ArgumentNullException.ThrowIfNull(trustedTimeService);
        (ContainerId, _client, _cache, _requestFlush, _trustedTimeService) = (containerId, client, cache, requestFlush, trustedTimeService);
        (_connectivityService, _trackerRegistry, _featureInstanceCache) = (connectivityService, trackerRegistry, featureInstanceCache);
        // Null when nothing is stored; the container then counts as uninitialised until a server
        // snapshot is applied.
        CurrentData = cache.DataByContainerId.GetValueOrDefault(containerId);
        IsInitialized = CurrentData != null;
    }

    public event Action<LavaQuestData>? OnDataUpdated;
    public event Action<LavaQuestRun>? OnRunStarted;
    public event Action<LavaQuestRun>? OnRunWon;
    public event Action<LavaQuestRun>? OnRunLost;
    public event Action<LavaQuestRun>? OnRunResurrected;
    public event Action<LavaQuestRun>? OnRewardClaimed;

    public string ContainerId { get; }
    public bool IsInitialized { get; private set; }

    /// <summary>The very object that the cache holds.</summary>
    public LavaQuestData? CurrentData { get; private set; }
    public bool IsRunActive => ActiveRun != null;

    static LogCategory Log => LavaQuestLogger.Service;
    DateTime Now => _trustedTimeService.UtcNow;
    LavaQuestRun? Run => CurrentData?.Run;
    /// <summary>
    /// Null covers three cases at once: no data, no run, or a run in another state. Callers need
    /// only this one test before they change the run.
    /// </summary>
    LavaQuestRun? ActiveRun => Run is { State: LavaQuestRunState.Active } run ? run : null;
    LavaQuestRun? LostRun => Run is { State: LavaQuestRunState.Lost } run ? run : null;

    /// <summary>
    /// Throws again after Shutdown, which clears both values.
    /// </summary>
    public void EnsureInitialized()
    {
        if (!IsInitialized || CurrentData == null)
            throw new InvalidOperationException($"Container '{ContainerId}' has no snapshot (bind after storage load, StartAsync, SyncAsync, or hydrated cache).");
    }

    /// <summary>Lets go of everybody who listens. An answer that is still to come changes nothing any more.</summary>
    public void Shutdown()
    {
        _isShutDown = true;
        (IsInitialized, CurrentData) = (false, null);
        _warnedInferredQuestLengthFromCurve = _warnedUnresolvableQuestLength = false;
        // The container's entry in the cache stays, so a later handler with the same id can begin
        // with it.
        OnDataUpdated = null;
        OnRunStarted = OnRunWon = OnRunLost = OnRunResurrected = OnRewardClaimed = null;
    }

    /// <summary>Saves the player's lava quest, and tells who listens that it has changed.</summary>
    void Persist()
    {
        // After Shutdown there is nothing to save, and the cached entry isn't overwritten.
        // Listeners come last, so one that throws can't keep the save from being requested.
        if (CurrentData is not { } data) return;
        _cache.DataByContainerId[ContainerId] = data;
        _requestFlush();
        OnDataUpdated?.Invoke(data);
    }

    /// <summary>
    /// A step beyond the list gives 0: with 100, 60, 30, step 1 gives 60 and step 3 gives 0.
    /// ApplyServerSnapshot therefore calls this only for a list with entries, and otherwise keeps
    /// the server's own number.
    /// </summary>
    static void RefreshSurvivors(LavaQuestRun run) => run.CurrentSurvivors = run.SurvivorsPerStep.ElementAtOrDefault(run.CurrentStep);

    /// <summary>Tells who listens what has become of the run, when the server or a tester has changed it.</summary>
    void RaiseTransition(LavaQuestRun? before, LavaQuestRun? after)
    {
        // A run that has vanished raises nothing.
        if (after == null) return;
        LavaQuestRunState from = before?.State ?? LavaQuestRunState.Unspecified;
        // Order matters: the first arm has to catch Active to Active before the second takes it
        // for a start. A count that went from 0 to 1 means a defeat and a resurrection between two
        // snapshots. When KeepWhatHappenedSince has put the local run into the answer, both
        // arguments are the same object, and nothing is raised a second time.
        Action<LavaQuestRun>? raised = (from, after.State) switch
        {
            (LavaQuestRunState.Active, LavaQuestRunState.Active) => before!.ResurrectCount < after.ResurrectCount ? OnRunResurrected : null,
            (_, LavaQuestRunState.Active) => OnRunStarted,
            (LavaQuestRunState.Active, LavaQuestRunState.Won) => OnRunWon,
            (LavaQuestRunState.Active, LavaQuestRunState.Lost) => OnRunLost,
            (LavaQuestRunState.Won, LavaQuestRunState.Claimed) => OnRewardClaimed,
            _ => null,
        };
        raised?.Invoke(after);
    }
}
