/*
 * Runs the lava quest for the signed-in player, with one handler for each container where it is
 * on. BindContainerIds loads the player's stored record and builds the handlers, which all share
 * that record and its flush; until then there is nothing to synchronise or play. SyncAllAsync
 * takes the handlers through the server one after another and raises the events, while the calls
 * of the game pick one container and pass on to its handler. ShutdownAsync drops the handlers and
 * ends the record.
 */
using System.Collections;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.LavaQuest.Diagnostics;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>What the debug service needs of the lava quest's service.</summary>
interface ILavaQuestServiceHooks
{
    LavaQuestContainerHandler GetContainerHandler(string containerId);
    void EnsureAuthenticated();
}

/// <inheritdoc cref="ILavaQuestService"/>
sealed class LavaQuestService : ILavaQuestService, ILavaQuestServiceHooks, IEmptyOnlineSnapshotApplier
{
    /// <summary>What an error says at its end when the quest is on in several containers, and none was named.</summary>
    const string Advice = ". Use GetContainer(\"id\") to access a specific container instead.";

    readonly ILavaQuestClient _client;
    readonly INorvekServer _server;
    readonly ITrustedTimeService _trustedTimeService;
    readonly IConnectivityService? _connectivityService;
    readonly LavaQuestTrackerRegistry? _trackerRegistry;
    readonly ILavaQuestFeatureInstanceAssociationCache? _featureInstanceCache;
    /// <summary>
    /// The player's stored record. Its Value is null while none is loaded for the current player,
    /// which SyncAllAsync takes as a sign that another has signed in.
    /// </summary>
    readonly PlayerRecord<LavaQuestDataCache> _cache;
    readonly BoundContainers<LavaQuestContainerHandler, ILavaQuestContainer> _bound;

    /// <summary>
    /// Whether OnInitialized has been raised since the last binding. Binding and shutdown reset it,
    /// so the event comes at most once for each binding.
    /// </summary>
    bool _initializedEventFired;

    public LavaQuestService(
        ILavaQuestClient client, INorvekServer server, IStorageService storage, ITrustedTimeService trustedTimeService,
        IConnectivityService? connectivityService = null, LavaQuestTrackerRegistry? trackerRegistry = null,
        ILavaQuestFeatureInstanceAssociationCache? featureInstanceCache = null)
    {
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(server);
        ArgumentNullException.ThrowIfNull(storage);
        ArgumentNullException.ThrowIfNull(trustedTimeService);
        (_client, _server, _trustedTimeService) = (client, server, trustedTimeService);
        (_connectivityService, _trackerRegistry, _featureInstanceCache) = (connectivityService, trackerRegistry, featureInstanceCache);
        _cache = new(server, storage, Log);
        _bound = new(() => _cache.Value != null);
    }

    public event Action? OnInitialized;
    /// <summary>
    /// Raised when a synchronisation has gone through all handlers. It isn't raised with no
    /// container bound, or when a handler throws.
    /// </summary>
    public event Action? OnAllSynced;
    public event Action? OnContainersChanged;

    public IReadOnlyDictionary<string, ILavaQuestContainer> Containers => _bound.Containers;
    public LavaQuestData? CurrentData => _bound.Primary.CurrentData;
    /// <summary>
    /// One initialised handler is enough; with none bound it is false.
    /// </summary>
    public bool IsInitialized => _bound.Handlers.Values.Any(static handler => handler.IsInitialized);
    public Task LastFlushTask => _cache.Flushing;

    static LogCategory Log => LavaQuestLogger.Service;

    public ILavaQuestContainer GetContainer(string containerId) => _bound.GetContainer(containerId);
    public LavaQuestContainerHandler GetContainerHandler(string containerId) => _bound.GetHandler(containerId);

    public async Task BindContainerIds(IReadOnlyList<string?> containerIds)
    {
        ArgumentNullException.ThrowIfNull(containerIds);
        LavaQuestRpcTrace.Log($"BindContainerIds rawCount={containerIds.Count}");
        _initializedEventFired = false;
        string[] ids = BoundContainers<LavaQuestContainerHandler, ILavaQuestContainer>.Normalize(containerIds);
        LavaQuestRpcTrace.Log($"BindContainerIds normalizedCount={ids.Length} ids=[{string.Join(", ", ids)}]");
        // The old handlers go before the first wait, so that none can be reached through this
        // service while the record is being exchanged.
        _bound.Replace([]);
        // Lets a write under way finish before the record is loaded.
        await _cache.Flushing;
        LavaQuestDataCache cache = await _cache.LoadAsync();
        // Has to precede the new handlers, so that they start from a record without containers
        // that have gone.
        PruneCacheToBoundContainers(cache, ids);
        _bound.Replace(ids.Select(id => new LavaQuestContainerHandler(
            id, _client, cache, _cache.RequestFlush, _trustedTimeService, _connectivityService, _trackerRegistry, _featureInstanceCache)));
        Log.Info($"Bound {ids.Length} container(s): [{string.Join(", ", ids)}]");
        // Raised after the exchange, so a listener already finds the new handlers in Containers.
        OnContainersChanged?.Invoke();
    }

    public async Task SyncAllAsync(CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        // A copy, because the bound handlers can be replaced during the waits below, and the loop
        // must not run over a changing collection.
        LavaQuestContainerHandler[] handlers = [.. _bound.Handlers.Values];
        LavaQuestRpcTrace.Log($"SyncAllAsync boundContainerCount={handlers.Length}");
        if (handlers.Length == 0)
        {
            Log.Warn("SyncAllAsync called with no containers bound. Call BindContainerIds first.");
            return;
        }
        foreach (LavaQuestContainerHandler handler in handlers)
        {
            // Asked before each handler, since the player can change during the wait for the one
            // before. Thrown as a cancellation, so callers that tell cancellations from failures
            // don't take it for an error.
            if (_cache.Value == null) throw new OperationCanceledException("Another player has signed in.");
            await handler.SyncCoreAsync(cancellationToken);
        }
        if (!_initializedEventFired && IsInitialized)
        {
            _initializedEventFired = true;
            OnInitialized?.Invoke();
        }
        OnAllSynced?.Invoke();
    }

    public async Task<Dictionary<string, LavaQuestConfig>> GetConfigsAsync(string[]? containerIds = null, CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        LavaQuestRpcTrace.Log("GetConfigsAsync containerIds=" + (containerIds == null ? "null (all)" : $"[{string.Join(", ", containerIds)}]"));
        // Null asks for all configurations. The answer goes straight to the caller, without
        // touching the handlers or the record.
        return await _client.GetConfigsAsync(containerIds, cancellationToken);
    }

    public async Task<LavaQuestStartResult> StartAsync(string? containerId = null, CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        return await ResolveContainer(containerId).StartAsync(cancellationToken);
    }

    /// <summary>
    /// This call and the next four return a result and not a task, so the game has its answer
    /// without waiting.
    /// </summary>
    public LavaQuestLevelWinResult LevelWin(string? containerId = null) => ResolveContainer(containerId).LevelWin();
    public LavaQuestLevelWinResult ProgressTo(int targetStepNum, string? containerId = null) => ResolveContainer(containerId).ProgressTo(targetStepNum);
    public LavaQuestLevelLoseResult LevelLose(string? containerId = null) => ResolveContainer(containerId).LevelLose();
    public LavaQuestResurrectResult Resurrect(string? containerId = null) => ResolveContainer(containerId).Resurrect();
    public LavaQuestClaimResult Claim(string? containerId = null) => ResolveContainer(containerId).Claim();

    public void EnsureAuthenticated()
    {
        if (!_server.IsAuthenticated)
            throw new InvalidOperationException("User is not authenticated to Norvek. Authenticate before using LavaQuestService.");
    }

    /// <summary>The quest is on nowhere: what this device remembers of it goes.</summary>
    public async Task ApplyEmptyOnlineSnapshotAsync(CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        LavaQuestDataCache cache = await _cache.LoadAsync(cancellationToken);
        // With nothing stored there is nothing to write, so the flush is spared.
        if (cache.Maps.All(static map => map.Count == 0)) return;
        // Emptied in place, since handlers hold this same record. Only dictionaries listed in Maps
        // are reached, so a new one has to be added there to be forgotten as well.
        foreach (IDictionary map in cache.Maps) map.Clear();
        await _cache.FlushNowAsync();
    }

    public async Task ShutdownAsync()
    {
        Log.Info($"Shutdown: containers={_bound.Handlers.Count}");
        // The handlers go first, so that none can be reached here while the record ends.
        _bound.Replace([]);
        _initializedEventFired = false;
        await _cache.EndAsync().ConfigureAwait(false); // The game may be at its end, and with it the main thread.
    }

    /// <summary>
    /// With a null id the choice is left to the bound containers; Advice ends the error when
    /// several make it unclear.
    /// </summary>
    LavaQuestContainerHandler ResolveContainer(string? containerId) => _bound.Choose(containerId, Advice);

    /// <summary>Forgets containers where the quest is no longer on. If it is on nowhere, <see cref="ApplyEmptyOnlineSnapshotAsync"/> does that.</summary>
    void PruneCacheToBoundContainers(LavaQuestDataCache cache, string[] ids)
    {
        // With no ids the loops below would remove everything.
        if (ids.Length == 0) return;
        // Counted before the removal, which would leave nothing to count. With a and b stored and
        // b and c bound, it is 1: a goes from all maps, b stays, and c has no entry yet.
        int stale = cache.DataByContainerId.Keys.Except(ids).Count();
        // ToArray collects the stale keys first, so that nothing is removed from a map while its
        // keys are being read.
        foreach (IDictionary map in cache.Maps)
            foreach (string id in map.Keys.Cast<string>().Except(ids).ToArray()) map.Remove(id);
        if (stale > 0) Log.Info($"Cache: pruned {stale} stale container(s) no longer bound.");
        _cache.RequestFlush();
    }
}
