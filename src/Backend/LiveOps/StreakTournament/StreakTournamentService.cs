/*
 * Keeps a handler for each container where the tournament is on and passes the game's calls to it,
 * while all handlers share one stored record of the player. BindContainerIds has to come first: it
 * loads the record, drops containers that are no longer on and builds the handlers. SyncAllAsync
 * then synchronises them one after another and raises the events. Calls for a single race, such as
 * AddProgress, go through Resolve to one handler. ShutdownAsync lets go of the handlers and then
 * ends the record.
 */
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.Storage;
using Quelto.Norvek.StreakTournament.Diagnostics;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <summary>What the debug service needs of the streak tournament's service.</summary>
interface IStreakTournamentServiceHooks
{
    StreakTournamentContainerHandler GetContainerHandler(string containerId);
    void EnsureAuthenticated();
}

/// <inheritdoc cref="IStreakTournamentService"/>
sealed class StreakTournamentService : IStreakTournamentService, IStreakTournamentServiceHooks, IEmptyOnlineSnapshotApplier
{
    /// <summary>
    /// New caches start with this version. LoadCacheAsync raises older ones to it and leaves newer
    /// ones as they are.
    /// </summary>
    public const int CurrentSchemaVersion = 1;

    readonly IStreakTournamentClient _client;
    readonly INorvekServer _server;
    readonly ITrustedTimeService _trustedTimeService;
    readonly IConnectivityService? _connectivityService;
    readonly StreakTournamentTrackerRegistry? _trackerRegistry;
    readonly IStreakTournamentFeatureInstanceAssociationCache? _featureInstanceCache;
    /// <summary>
    /// The player's stored record. Its Value is null while none is loaded, which SyncAllAsync takes
    /// as a change of player.
    /// </summary>
    readonly PlayerRecord<StreakTournamentDataCache> _cache;
    readonly BoundContainers<StreakTournamentContainerHandler, IStreakTournamentContainer> _bound;

    /// <summary>
    /// Lets OnInitialized fire once for each binding: BindContainerIds and ShutdownAsync set it
    /// back.
    /// </summary>
    bool _initializedEventFired;

    public StreakTournamentService(
        IStreakTournamentClient client, INorvekServer server, IStorageService storage, ITrustedTimeService trustedTimeService,
        IConnectivityService? connectivityService = null, StreakTournamentTrackerRegistry? trackerRegistry = null,
        IStreakTournamentFeatureInstanceAssociationCache? featureInstanceCache = null)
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
    /// The argument is true if the synchronisation of at least one container ended with a status
    /// other than OnlineRequired.
    /// </summary>
    public event Action<bool>? OnAllSynced;
    public event Action? OnContainersChanged;

    public IReadOnlyDictionary<string, IStreakTournamentContainer> Containers => _bound.Containers;
    public StreakTournamentData? CurrentData => _bound.Primary.CurrentData;
    public bool IsInitialized => _bound.Handlers.Values.Any(static handler => handler.IsInitialized);
    public Task LastFlushTask => _cache.Flushing;

    static LogCategory Log => StreakTournamentLogger.Service;

    public IStreakTournamentContainer GetContainer(string containerId) => _bound.GetContainer(containerId);
    public StreakTournamentContainerHandler GetContainerHandler(string containerId) => _bound.GetHandler(containerId);

    public async Task BindContainerIds(IReadOnlyList<string?> containerIds, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(containerIds);
        string[] ids = BoundContainers<StreakTournamentContainerHandler, IStreakTournamentContainer>.Normalize(containerIds);
        // The same ids in the same order leave the handlers alone and raise no event. With a and b
        // bound, a list that normalises to a, b ends here, while a alone binds anew.
        if (_bound.Handlers.Keys.SequenceEqual(ids)) return;
        _initializedEventFired = false;
        // The old handlers go before the first wait, so that no call finds them while the record
        // is loaded. A save under way is finished before that load.
        _bound.Replace([]);
        await _cache.Flushing;
        StreakTournamentDataCache cache = await LoadCacheAsync(cancellationToken);
        // Done before the handlers are built, as they get this same cache object.
        PruneCacheToBoundContainers(cache, ids);
        _bound.Replace(ids.Select(id => new StreakTournamentContainerHandler(
            id, _client, cache, _cache.RequestFlush, _trustedTimeService, EnsureAuthenticated, _connectivityService, _trackerRegistry, _featureInstanceCache,
            () => _server.UserId)));
        Log.Info($"Bound {ids.Length} container(s): [{string.Join(", ", ids)}]");
        OnContainersChanged?.Invoke();
        // Follows OnContainersChanged, so that listeners can attach to the new handlers before a
        // finished race is announced.
        foreach (StreakTournamentContainerHandler handler in _bound.Handlers.Values) handler.EmitPendingRaceFinishedIfNeeded();
    }

    public async Task SyncAllAsync(CancellationToken cancellationToken = default)
    {
        // A copy, because another binding may replace the handlers while the loop waits.
        StreakTournamentContainerHandler[] handlers = [.. _bound.Handlers.Values];
        if (handlers.Length == 0)
        {
            // A missing sign-in throws here instead of passing for a missing binding. Neither
            // event is raised on this path.
            EnsureAuthenticated();
            Log.Warn("SyncAllAsync called with no containers bound. Call BindContainerIds first.");
            return;
        }
        bool isAnyOnline = false;
        foreach (StreakTournamentContainerHandler handler in handlers)
        {
            // Checked before each container, since the player may change while the previous one is
            // awaited.
            if (_cache.Value == null) throw new OperationCanceledException("Another player has signed in.");
            // The operator |= evaluates its right side each time, so a container is synchronised
            // even after an earlier one was online. StaleCycle and BlockedUnclaimed count as
            // online, too: OnlineRequired followed by StaleCycle gives true.
            isAnyOnline |= (await handler.SyncCoreAsync(cancellationToken)).Status != StreakTournamentSyncStatus.OnlineRequired;
        }
        // If all containers were offline, the flag stays unset, and a later synchronisation can
        // still raise OnInitialized.
        if (!_initializedEventFired && IsInitialized && isAnyOnline)
        {
            _initializedEventFired = true;
            OnInitialized?.Invoke();
        }
        OnAllSynced?.Invoke(isAnyOnline);
    }

    public async Task<Dictionary<string, StreakTournamentConfig>> GetConfigsAsync(string[]? containerIds = null, CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        return await _client.GetConfigsAsync(containerIds, cancellationToken);
    }

    public StreakTournamentAddProgressResult AddProgress(int delta, string? containerId = null) => Resolve(containerId).AddProgress(delta);
    public StreakTournamentRecordProgressItemResult RecordProgressItem(string itemId, int quantity, string? containerId = null) =>
        Resolve(containerId).RecordProgressItem(itemId, quantity);
    public StreakTournamentStreakWinResult RecordStreakWin(string? containerId = null) => Resolve(containerId).RecordStreakWin();
    public StreakTournamentStreakLossResult RecordStreakLoss(string? containerId = null) => Resolve(containerId).RecordStreakLoss();
    public StreakTournamentClaimMilestoneResult ClaimPersonalMilestone(int milestoneNum, string? containerId = null) =>
        Resolve(containerId).ClaimPersonalMilestone(milestoneNum);
    public Task<StreakTournamentGetCurrentCycleResult> GetCurrentCycleAsync(string? containerId = null, CancellationToken cancellationToken = default) =>
        Resolve(containerId).GetCurrentCycleAsync(cancellationToken);
    public Task<StreakTournamentClaimLeaderboardRewardResult> ClaimLeaderboardRewardAsync(
        int cycleId, string? containerId = null, CancellationToken cancellationToken = default) =>
        Resolve(containerId).ClaimLeaderboardRewardAsync(cycleId, cancellationToken);

    /// <summary>
    /// The handlers get this method as a delegate, so they make the same check.
    /// </summary>
    public void EnsureAuthenticated()
    {
        if (!_server.IsAuthenticated)
            throw new InvalidOperationException("User is not authenticated to Norvek. Authenticate before using StreakTournamentService.");
    }

    /// <summary>The moment to which a container's cycle timing refers.</summary>
    public DateTime? TryGetLastSyncAnchorUtc(string? containerId) =>
        !string.IsNullOrEmpty(containerId) && _cache.Value?.LastSyncTrustedAtUtcByContainerId.TryGetValue(containerId, out DateTime time) == true ? time : null;

    /// <summary>The tournament is on nowhere: what this device remembers of it goes.</summary>
    public async Task ApplyEmptyOnlineSnapshotAsync(CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        // Loads the record if need be, so this works without a binding before it.
        StreakTournamentDataCache cache = await LoadCacheAsync(cancellationToken);
        if (cache.DataByContainerId.Count + cache.LastSyncTrustedAtUtcByContainerId.Count == 0) return;
        cache.DataByContainerId.Clear();
        cache.LastSyncTrustedAtUtcByContainerId.Clear();
        // Saves at once and waits for it, unlike the requests for a flush elsewhere in this class.
        await _cache.FlushNowAsync();
    }

    public async Task ShutdownAsync()
    {
        // The handlers go first, so that none can be looked up here while the record is being
        // ended.
        _bound.Replace([]);
        _initializedEventFired = false;
        await _cache.EndAsync().ConfigureAwait(false); // The game may be at its end, and with it the main thread.
    }

    StreakTournamentContainerHandler Resolve(string? containerId) => _bound.Choose(containerId, ".");

    async Task<StreakTournamentDataCache> LoadCacheAsync(CancellationToken cancellationToken)
    {
        // A loaded record is used again, so that callers keep sharing one object with the
        // handlers.
        if (_cache.Value is { } loaded) return loaded;
        StreakTournamentDataCache cache = await _cache.LoadAsync(cancellationToken);
        if (cache.SchemaVersion > CurrentSchemaVersion)
        {
            // The newer version number stays, and the data are used as they were read.
            Log.Warn($"Streak tournament cache schema version {cache.SchemaVersion} is newer than supported {CurrentSchemaVersion}; skipping migration.");
        }
        else if (cache.SchemaVersion < CurrentSchemaVersion)
        {
            // Only the number changes: a cache of version 0 becomes version 1 with the same data,
            // and the flush stores that.
            cache.SchemaVersion = CurrentSchemaVersion;
            _cache.RequestFlush();
        }
        return cache;
    }

    /// <summary>Forgets containers where the tournament is no longer on. If it is on nowhere, <see cref="ApplyEmptyOnlineSnapshotAsync"/> does that.</summary>
    void PruneCacheToBoundContainers(StreakTournamentDataCache cache, string[] ids)
    {
        // Without ids, each stored container would count as stale and be removed.
        if (ids.Length == 0) return;
        // The array fixes the result of the lazy Except, which would be empty if evaluated again
        // after the removals, and no flush would follow. With a, b and c stored and a and c bound,
        // only b is stale.
        string[] stale = [.. cache.DataByContainerId.Keys.Except(ids)];
        foreach (string id in stale)
        {
            cache.DataByContainerId.Remove(id);
            cache.LastSyncTrustedAtUtcByContainerId.Remove(id);
        }
        if (stale.Length > 0) _cache.RequestFlush();
    }
}
