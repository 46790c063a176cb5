/*
 * Loads the player's cached data and pending claims from the device, gives each bound container a
 * handler that works on these two shared objects, and passes claims and streak decisions on to one
 * of the handlers. BindContainerIds has to run before SyncAllAsync, which without handlers only
 * logs a warning. ShutdownAsync lets go of the handlers and waits until the periodic loop and both
 * caches have ended.
 */
using Quelto.Norvek.DailyRewards.Diagnostics;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.DailyRewards.Internal;

/// <summary>
/// Keeps the daily rewards of the player who is signed in: one to claim for each day on which he comes. They are on in containers, which are places in the
/// backend's schedule. Binding gives each container a handler, without which nothing in it can be claimed.
/// </summary>
public sealed partial class DailyRewardsService : IDailyRewardsService, IDailyRewardsServiceHooks, IEmptyOnlineSnapshotApplier
{
    const string ChoiceAdvice = ". Use GetContainer(\"id\").ClaimAllPendingRewardsAsync() / ForfeitAsync() / ResurrectAsync() instead.";

    readonly IDailyRewardsClient _client;
    readonly INorvekServer _server;

    // What this device keeps for the player: the backend's last answers, and the claims that have no answer yet.
    readonly PlayerRecord<DailyRewardDataCache> _cache;
    readonly PlayerRecord<PendingDailyRewardClaimsCache> _pendingCache;

    readonly BoundContainers<DailyRewardContainerHandler, IDailyRewardContainer> _containers;
    /// <summary>
    /// Set back by each binding and by shutdown, so OnInitialized comes at most once for each set
    /// of handlers.
    /// </summary>
    bool _initializedEventFired;

    public DailyRewardsService(IDailyRewardsClient client, INorvekServer server, IStorageService storage)
    {
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(server);
        ArgumentNullException.ThrowIfNull(storage);
        (_client, _server) = (client, server);
        _cache = new(server, storage, Log, "data cache", "Data cache", "flush request");
        _pendingCache = new(server, storage, Log, "pending claims cache", "Pending-claims cache", "flush request");
        _containers = new(() => _cache.Value != null);
    }

    public event Action? OnInitialized;
    public event Action? OnAllSynced;
    public event Action? OnContainersChanged;

    public IReadOnlyDictionary<string, IDailyRewardContainer> Containers => _containers.Containers;
    public DailyRewardData? CurrentData => _containers.Primary.CurrentData;
    /// <summary>
    /// One container with data is enough. With no handlers bound this is false.
    /// </summary>
    public bool IsInitialized => _containers.Handlers.Values.Any(static handler => handler.IsInitialized);

    /// <summary>Ends when everything that has changed is written to this device.</summary>
    internal Task LastFlushTask => Task.WhenAll(_cache.Flushing, _pendingCache.Flushing);

    static LogCategory Log => DailyRewardsLogger.Service;

    public IDailyRewardContainer GetContainer(string containerId) => _containers.GetContainer(containerId);
    public DailyRewardContainerHandler GetContainerHandler(string containerId) => _containers.GetHandler(containerId);

    /// <summary>
    /// Handlers are created only after both caches are loaded, because each of them is built on the
    /// loaded objects. A caller who holds handlers from before must fetch them again.
    /// </summary>
    public async Task BindContainerIds(IReadOnlyList<string> containerIds)
    {
        ArgumentNullException.ThrowIfNull(containerIds);
        _initializedEventFired = false;
        // The old handlers go before the first await, so nobody finds them here while the caches
        // load again.
        _containers.Replace([]);
        // Writes that are under way finish first, so that loading doesn't read a state older than
        // what was last changed.
        await LastFlushTask;
        await _cache.LoadAsync();
        await _pendingCache.LoadAsync();
        // Either value can be null again after the awaits above. The pattern matches only when
        // both are there, so no handler is built on half of a player's record.
        if ((_cache.Value, _pendingCache.Value) is not ({ } data, { } claims)) throw new OperationCanceledException("Another player has signed in.");
        string[] ids = BoundContainers<DailyRewardContainerHandler, IDailyRewardContainer>.Normalize(containerIds);
        // When no container is left, ApplyEmptyOnlineSnapshotAsync forgets the data. Claims without an answer stay.
        if (ids.Length > 0) Prune(data, claims, ids);
        // All handlers share the same two objects, so one flush writes what any of them changed.
        // For claims they also get FlushNowAsync, whose end can be awaited.
        _containers.Replace(ids.Select(id => new DailyRewardContainerHandler(
            id, _client, data, claims, _cache.RequestFlush, _pendingCache.RequestFlush, _pendingCache.FlushNowAsync)));
        Log.Info($"Bound {ids.Length} container(s): [{string.Join(", ", ids)}]");
        // Raised last, so that subscribers already find the new containers.
        OnContainersChanged?.Invoke();
    }

    public async Task SyncAllAsync(CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        if (_containers.Handlers.Count == 0)
        {
            Log.Warn("SyncAllAsync called with no containers bound. Call BindContainerIds first.");
            return;
        }
        // The handlers synchronise side by side, and the wait lasts until all have ended. If one
        // fails, this throws and neither event below is raised, though the others may have new
        // data.
        await Task.WhenAll(_containers.Handlers.Values.Select(handler => handler.SyncAsync(cancellationToken)).ToArray());
        if (!_initializedEventFired && IsInitialized)
        {
            // Set before the event, so a subscriber that synchronises again doesn't cause it a
            // second time.
            _initializedEventFired = true;
            OnInitialized?.Invoke();
        }
        OnAllSynced?.Invoke();
    }

    /// <summary>
    /// Not async itself: a missing sign-in or a track that can't be placed throws at the call, not
    /// through the returned task.
    /// </summary>
    public Task<DailyRewardClaimResult> ClaimAsync(string trackId, int stepNum, CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        return FindContainerOf(trackId).ClaimAsync(trackId, stepNum, cancellationToken);
    }

    public Task<DailyRewardClaimAllPendingRewardsResult> ClaimAllPendingRewardsAsync(string? containerId, CancellationToken cancellationToken = default) =>
        Choose(containerId).ClaimAllPendingRewardsAsync(cancellationToken);

    public Task<DailyRewardForfeitResult> ForfeitAsync(string? containerId, CancellationToken cancellationToken = default) =>
        Choose(containerId).ForfeitAsync(cancellationToken);

    public Task<DailyRewardResurrectResult> ResurrectAsync(string? containerId, CancellationToken cancellationToken = default) =>
        Choose(containerId).ResurrectAsync(cancellationToken);

    public void EnsureAuthenticated()
    {
        if (!_server.IsAuthenticated)
            throw new InvalidOperationException("User is not authenticated to Norvek. Authenticate before using DailyRewardsService.");
    }

    public void EnsureAnyInitialized()
    {
        if (!IsInitialized) throw new InvalidOperationException("DailyRewardsService is not initialized. Call SyncAllAsync first.");
    }

    /// <summary>The backend has said that there are no daily rewards for this player any more.</summary>
    public async Task ApplyEmptyOnlineSnapshotAsync(CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        // The token counts only up to here. Once begun, forgetting the data isn't broken off
        // halfway.
        DailyRewardDataCache data = await _cache.LoadAsync(CancellationToken.None);
        // Comes before the early return, so the periodic sync stops even when there was nothing to
        // forget.
        DisablePeriodicSync();
        if (data.DataByContainerId.Count == 0) return;
        data.DataByContainerId.Clear();
        await _cache.FlushNowAsync();
    }

    /// <summary>
    /// The loop is cancelled before it is awaited, or the wait would not end. Cancelling doesn't
    /// make the loop's task fail.
    /// </summary>
    public async Task ShutdownAsync()
    {
        DisablePeriodicSync();
        _containers.Replace([]);
        _initializedEventFired = false;
        // The game may be at its end, and with it the main thread, to which the wait would return.
        await Task.WhenAll(_periodicSyncLoopTask, _cache.EndAsync(), _pendingCache.EndAsync()).ConfigureAwait(false);
    }

    DailyRewardContainerHandler Choose(string? containerId)
    {
        EnsureAuthenticated();
        return _containers.Choose(containerId, ChoiceAdvice);
    }

    /// <summary>
    /// Searches only data that the handlers hold now, so a track in a container without data isn't
    /// found. When two containers both have track "a", the last case throws and names both, instead
    /// of claiming in whichever comes first.
    /// </summary>
    DailyRewardContainerHandler FindContainerOf(string trackId)
    {
        DailyRewardContainerHandler[] found =
            [.. _containers.Handlers.Values.Where(handler => handler.CurrentData?.Tracks.Exists(track => track.TrackId == trackId) == true)];
        return found.Length switch
        {
            0 => throw new InvalidOperationException($"Track '{trackId}' not found in any synced container."),
            1 => found[0],
            _ => throw new AmbiguousContainerException(trackId, [.. found.Select(static handler => handler.ContainerId)]),
        };
    }

    /// <summary>Forgets what belongs to containers that aren't scheduled any more.</summary>
    void Prune(DailyRewardDataCache data, PendingDailyRewardClaimsCache claims, string[] ids)
    {
        // Copied to an array, so that the loop doesn't remove from the dictionary it is reading.
        // With data for a, b and c and the ids a and c, only b is stale.
        string[] stale = [.. data.DataByContainerId.Keys.Except(ids)];
        foreach (string id in stale) data.DataByContainerId.Remove(id);
        if (stale.Length > 0)
        {
            Log.Info($"Cache: pruned {stale.Length} stale container(s) no longer bound.");
            _cache.RequestFlush();
        }
        // Claims are checked apart from the data, since one can be left for a container that has
        // no data. Each cache is written only when something was taken from it.
        int staleClaims = claims.Claims.RemoveAll(claim => !ids.Contains(claim.ContainerId));
        if (staleClaims == 0) return;
        Log.Info($"PendingClaimsCache: pruned {staleClaims} stale pending claim(s) for unbound containers.");
        _pendingCache.RequestFlush();
    }
}
