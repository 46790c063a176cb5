/*
 * Holds the bound battle pass containers, one of which can be active, and answers questions about
 * them. Containers have to be bound before SetActiveContainerId can pick one; a sync or
 * ProcessDataUpdate then brings in state, and RaiseInitAndSyncedAfterActiveUpdate announces it.
 * Lookups go through FindHandler, which first drops bindings whose stored records are gone, so
 * that a new player doesn't meet the old one's progress. The active id, the bound handlers and the
 * flags of what was announced belong together, and Unbind resets them as one.
 */
using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>
/// Keeps the battle passes of the player who is signed in. He sees one of them, the active one: there he gathers tokens, and claims a reward for each milestone
/// that they reach.
/// </summary>
sealed partial class BattlePassService : IBattlePassService, IBattlePassServiceHooks, IEmptyOnlineSnapshotApplier
{
    readonly IBattlePassClient _client;
    readonly INorvekServer _server;
    readonly IConnectivityService? _connectivityService;
    readonly ITrustedTimeService? _trustedTimeService;
    readonly BattlePassTrackerRegistry? _trackerRegistry;
    readonly IBattlePassFeatureInstanceAssociationCache? _featureInstanceCache;
    readonly IFeatureInstanceService? _featureInstanceService;

    // What this device keeps for the player: his battle passes, and the journal of tracks that he has paid for and that aren't open yet.
    readonly PlayerRecord<BattlePassDataCache> _data;
    readonly PlayerRecord<BattlePassPendingUnlockCache> _journal;

    readonly BoundContainers<BattlePassContainerHandler, IBattlePassContainer> _bound;

    // The containers that were announced as ready since the last binding, and whether the service was.
    readonly HashSet<string> _readyContainerIds = [];
    bool _initializedEventFired;

    /// <summary>
    /// SetActiveContainerId stores an id here once its handler is found. Unbind and
    /// ApplyEmptyOnlineSnapshotAsync reset it.
    /// </summary>
    string _activeContainerId = "";
    IBattlePassPaymentProvider? _paymentProvider;

    public BattlePassService(
        IBattlePassClient client, INorvekServer server, IStorageService storage, IConnectivityService? connectivityService,
        ITrustedTimeService? trustedTimeService, BattlePassTrackerRegistry? trackerRegistry,
        IBattlePassFeatureInstanceAssociationCache? featureInstanceCache, IFeatureInstanceService? featureInstanceService)
    {
        // Only these three are required. The services with nullable types may be missing, so code
        // that uses them has to check.
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(server);
        ArgumentNullException.ThrowIfNull(storage);
        (_client, _server, _connectivityService, _trustedTimeService) = (client, server, connectivityService, trustedTimeService);
        (_trackerRegistry, _featureInstanceCache, _featureInstanceService) = (trackerRegistry, featureInstanceCache, featureInstanceService);
        _data = new(server, storage, Log);
        _journal = new(server, storage, Log, "pending unlock cache", isIrreplaceable: true);
        // The condition is asked again later, not just here: handlers count only while both
        // records are loaded. Once either is dropped, Handlers is empty while _boundMappings is
        // not, and by that DropDeadBindings knows that it has to unbind.
        _bound = new(() => _data.Value != null && _journal.Value != null);
    }

    public event Action? OnInitialized;
    public event Action? OnActiveContainerReady;
    public event Action? OnSynced;
    public event Action<string, int, BattlePassClaimResult>? OnRewardClaimed;
    public event Action<BattlePassInfiniteClaimResult>? OnInfiniteRewardClaimed;
    public event Action<string>? OnTrackUnlocked;
    public event Action? OnInstanceBound;
    public event Action? OnContainersChanged;
    public event Action<BattlePassDiscardedUnlock>? OnPendingUnlockDiscarded;
    public event Action<BattlePassData>? OnFinishedBattlePassDetected;

    /// <summary>
    /// Reading this can change the service: dead bindings are dropped first, which raises
    /// OnContainersChanged.
    /// </summary>
    public IReadOnlyDictionary<string, IBattlePassContainer> Containers
    {
        get
        {
            ApplyPendingInvalidation();
            return _bound.Containers;
        }
    }

    public string ActiveContainerId
    {
        get
        {
            // Has to come before the read, since dropping the bindings resets the active id too.
            ApplyPendingInvalidation();
            return _activeContainerId;
        }
    }

    /// <summary>
    /// Null when no container is active, or when the active one has no data yet.
    /// </summary>
    public BattlePassData? CurrentData => ActiveHandler?.CurrentData;
    public bool IsInitialized => ActiveHandler is { IsInitialized: true };
    public string ActiveInstanceId => ActiveHandler?.BackendInstanceId ?? "";
    /// <summary>
    /// Covers the data cache only; writes of the journal aren't part of it.
    /// </summary>
    public Task LastFlushTask => _data.Flushing;

    static LogCategory Log => BattlePassLogger.Service;

    BattlePassContainerHandler? ActiveHandler => FindHandler(ActiveContainerId);

    public IBattlePassContainer GetContainer(string containerId) => FindHandler(containerId)
        ?? throw new KeyNotFoundException($"Battle pass container '{containerId}' is not bound. Call BindContainerIds first.");

    /// <summary>
    /// A null or unknown id gives false here and in CanClaim, whereas GetContainer throws, so both
    /// can be asked before anything is bound.
    /// </summary>
    public bool HasSyncedOnce(string? containerId) => FindHandler(containerId) is { HasSyncedOnce: true };

    public bool CanClaim(string? containerId, string? trackId, int milestoneNum) => FindHandler(containerId)?.CanClaim(trackId, milestoneNum) == true;

    public void SetActiveContainerId(string containerId)
    {
        ArgumentNullException.ThrowIfNull(containerId);
        if (containerId.Length == 0) throw new ArgumentException("Container id must not be empty.", nameof(containerId));
        // Looked up before anything changes, so a wrong id leaves the former container active.
        if (FindHandler(containerId) is not { } handler) throw new KeyNotFoundException($"Battle pass container '{containerId}' is not bound.");
        _activeContainerId = containerId;
        Log.Info("Active battle pass container: " + containerId);
        OnInstanceBound?.Invoke();
        // A handler that already has its state is announced here; for others
        // RaiseInitAndSyncedAfterActiveUpdate does it after their first update. Add returns false
        // for a known id, so switching from A to B and back to A announces each at most once per
        // binding.
        if (handler.IsInitialized && _readyContainerIds.Add(containerId)) OnActiveContainerReady?.Invoke();
    }

    public BattlePassContainerHandler GetActiveHandler() =>
        ActiveHandler ?? throw new InvalidOperationException("No battle pass instance is bound. Call BindContainerIds + SetActiveContainerId first.");

    public void EnsureAuthenticated()
    {
        if (!_server.IsAuthenticated)
            throw new InvalidOperationException("User is not authenticated to Norvek. Authenticate before using BattlePassService.");
    }

    public void EnsureInitialized()
    {
        if (!IsInitialized) throw new InvalidOperationException("BattlePassService is not initialized. Call SyncAsync first.");
    }

    /// <summary>
    /// Takes the backend's instance id, not the container id. Null data is ignored silently; a
    /// missing or unknown id is logged and changes nothing.
    /// </summary>
    public void ProcessDataUpdate(string? instanceId, BattlePassData? data)
    {
        if (data == null) return;
        if (string.IsNullOrEmpty(instanceId))
        {
            Log.Warn("ProcessDataUpdate skipped: empty instanceId.");
            return;
        }
        // The search below reads the handlers directly and not through FindHandler, so dead
        // bindings have to be dropped here.
        ApplyPendingInvalidation();
        if (_bound.Handlers.Values.FirstOrDefault(handler => handler.BackendInstanceId == instanceId) is not { } handler)
        {
            Log.Warn($"ProcessDataUpdate skipped: no bound handler for instanceId '{instanceId}'.");
            return;
        }
        handler.ApplyServerSnapshot(data);
        // Other containers take their new state without an event, because OnSynced and its
        // companions speak of the active one.
        if (handler.ContainerId == _activeContainerId) RaiseInitAndSyncedAfterActiveUpdate();
    }

    public void NotifyFinishedBattlePassDetected()
    {
        // The data is kept in a local, so subscribers get the very state that was checked for
        // null.
        if (CurrentData is not { } data)
        {
            Log.Warn("NotifyFinishedBattlePassDetected called but CurrentData is null");
            return;
        }
        Log.Info("Finished battle pass detected for container " + _activeContainerId);
        OnFinishedBattlePassDetected?.Invoke(data);
    }

    public async Task ShutdownAsync()
    {
        Log.Info($"Shutdown: handlers={_bound.Handlers.Count} active='{_activeContainerId}'");
        // Comes before the wait, so nobody finds a handler while the records are being ended.
        // Unlike DropDeadBindings it raises no OnContainersChanged, and as the mappings are then
        // empty, later reads don't raise it either.
        Unbind();
        _paymentProvider = null;
        // The game may be at its end, and with it the main thread, to which the wait would return.
        await Task.WhenAll(_data.EndAsync(), _journal.EndAsync()).ConfigureAwait(false);
    }

    /// <summary>
    /// Gives null for a null, empty or unknown id, and leaves it to the caller whether that is an
    /// error.
    /// </summary>
    BattlePassContainerHandler? FindHandler(string? containerId)
    {
        ApplyPendingInvalidation();
        return string.IsNullOrEmpty(containerId) ? null : _bound.Handlers.GetValueOrDefault(containerId);
    }

    /// <summary>
    /// OnInitialized comes once per binding, OnActiveContainerReady once per container and OnSynced
    /// every time. The first sync of a container may thus raise all three, the second only
    /// OnSynced. Without initialized state only OnSynced is raised.
    /// </summary>
    void RaiseInitAndSyncedAfterActiveUpdate()
    {
        if (IsInitialized)
        {
            if (!_initializedEventFired)
            {
                // Set before the event, so a subscriber who syncs again from within it doesn't
                // raise it a second time.
                _initializedEventFired = true;
                OnInitialized?.Invoke();
            }
            if (_readyContainerIds.Add(_activeContainerId)) OnActiveContainerReady?.Invoke();
        }
        OnSynced?.Invoke();
    }
}
