using Quelto.Norvek.DailyRewards.Diagnostics;
using Quelto.Norvek.FeatureInstance.Internal;

namespace Quelto.Norvek.DailyRewards.Internal;

/// <summary>
/// The player's daily rewards in one container, a place in the backend's schedule: asks the backend, keeps its last answer on this device, and tells the game
/// what has changed.
/// </summary>
public sealed partial class DailyRewardContainerHandler : IDailyRewardContainer, IContainerHandler
{
    readonly IDailyRewardsClient _client;
    readonly DailyRewardDataCache _cache;
    readonly PendingDailyRewardClaimsCache _pendingCache;
    readonly Action _requestDataCacheFlush, _requestPendingCacheFlush;
    readonly Func<Task> _flushPendingCacheImmediately;
    bool _initializedEventFired;

    /// <summary>Counts the answers that were taken over. One that was asked for before the last of them came may be older than that.</summary>
    int _updates;

    public DailyRewardContainerHandler(
        string containerId, IDailyRewardsClient client, DailyRewardDataCache cache, PendingDailyRewardClaimsCache pendingCache,
        Action requestDataCacheFlush, Action requestPendingCacheFlush, Func<Task> flushPendingCacheImmediately)
    {
        ArgumentNullException.ThrowIfNull(containerId);
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(cache);
        ArgumentNullException.ThrowIfNull(pendingCache);
        ArgumentNullException.ThrowIfNull(requestDataCacheFlush);
        ArgumentNullException.ThrowIfNull(requestPendingCacheFlush);
        ArgumentNullException.ThrowIfNull(flushPendingCacheImmediately);
        (ContainerId, _client, _cache, _pendingCache) = (containerId, client, cache, pendingCache);
        (_requestDataCacheFlush, _requestPendingCacheFlush) = (requestDataCacheFlush, requestPendingCacheFlush);
        _flushPendingCacheImmediately = flushPendingCacheImmediately;
        CurrentData = cache.DataByContainerId.GetValueOrDefault(containerId);
        IsInitialized = CurrentData != null;
    }

    /// <summary>Raised with the first data since the container was bound.</summary>
    public event Action? OnFirstInitialized;

    public string ContainerId { get; }
    public bool IsInitialized { get; private set; }
    public DailyRewardData? CurrentData { get; private set; }
    public bool AutoSyncAfterAction { get; set; }

    public async Task<DailyRewardData> SyncAsync(CancellationToken cancellationToken = default)
    {
        DailyRewardsLogger.Service.Info($"Syncing container '{ContainerId}'");
        try
        {
            while (true)
            {
                int known = _updates;
                DailyRewardData answer = await _client.SyncAsync(ContainerId, cancellationToken)
                    ?? throw new InvalidOperationException($"Server returned no data for container '{ContainerId}'.");
                if (known == _updates) return Accept(answer, "gRPC");
            }
        }
        catch (Exception exception) when (exception is not OperationCanceledException && _cache.DataByContainerId.GetValueOrDefault(ContainerId) != null)
        {
            DailyRewardsLogger.Service.Warn($"Sync failed for container '{ContainerId}', using cached data as fallback: {exception.Message}");
            return Accept(_cache.DataByContainerId[ContainerId]!, "cache fallback");
        }
    }

    public async Task<DailyRewardClaimResult> ClaimAsync(string trackId, int stepNum, CancellationToken cancellationToken = default)
    {
        EnsureInitialized();
        // Should the answer be lost, only this note tells that the player has the reward.
        SavePendingClaim(trackId, stepNum);
        await _flushPendingCacheImmediately();
        int known = _updates;
        DailyRewardClaimResult result = await _client.ClaimAsync(trackId, stepNum, ContainerId, cancellationToken);
        // After a success the note goes when the data show the reward as claimed.
        if (result.Success) DailyRewardsLogger.Claims.Info($"Claimed track={trackId} step={stepNum} container={ContainerId}");
        else RemovePendingClaim(trackId, stepNum);
        await FinishActionAsync(known, result.Data, cancellationToken);
        return result;
    }

    public async Task<DailyRewardClaimAllPendingRewardsResult> ClaimAllPendingRewardsAsync(CancellationToken cancellationToken = default)
    {
        EnsureInitialized();
        int known = _updates;
        DailyRewardClaimAllPendingRewardsResult result = await _client.ClaimAllPendingRewardsAsync(ContainerId, cancellationToken);
        if (result.Data != null)
        {
            DailyRewardsLogger.Claims.Info($"Claimed all pending rewards for container={ContainerId} (reward keys: {result.Rewards.Count})");
            ClearAllPendingClaimsForContainer();
        }
        else DailyRewardsLogger.Claims.Warn("ClaimAllPendingRewards returned no data for container=" + ContainerId);
        await FinishActionAsync(known, result.Data, cancellationToken);
        return result;
    }

    public async Task<DailyRewardForfeitResult> ForfeitAsync(CancellationToken cancellationToken = default)
    {
        EnsureInitialized();
        int known = _updates;
        DailyRewardForfeitResult result = await _client.ForfeitAsync(ContainerId, cancellationToken);
        if (result.Success) DailyRewardsLogger.Streaks.Info($"Forfeited streak for container '{ContainerId}'");
        await FinishActionAsync(known, result.Data, cancellationToken);
        return result;
    }

    public async Task<DailyRewardResurrectResult> ResurrectAsync(CancellationToken cancellationToken = default)
    {
        EnsureInitialized();
        int known = _updates;
        DailyRewardResurrectResult result = await _client.ResurrectAsync(ContainerId, cancellationToken);
        if (result.Success) DailyRewardsLogger.Streaks.Info($"Resurrected streak for container '{ContainerId}'");
        await FinishActionAsync(known, result.Data, cancellationToken);
        return result;
    }

    public Task<DailyRewardConfig?> GetConfigsAsync(CancellationToken cancellationToken = default) => _client.GetConfigsAsync(ContainerId, cancellationToken);

    public void EnsureInitialized()
    {
        if (!IsInitialized) throw new InvalidOperationException($"Container '{ContainerId}' is not initialized. Call SyncAsync first.");
    }

    public void Shutdown()
    {
        Forget();
        (OnFirstInitialized, OnDataUpdated, OnGoalBecameClaimable, OnGoalClaimed, OnTrackCompleted, OnStreakStatusChanged) = (null, null, null, null, null, null);
    }

    /// <summary>For testers: as on a device that never heard of this container.</summary>
    public void DebugClearLocalCache()
    {
        Forget();
        _cache.DataByContainerId.Remove(ContainerId);
        _requestDataCacheFlush();
    }

    public void DebugClearLocalCacheIncludingPendingClaims()
    {
        DebugClearLocalCache();
        ClearAllPendingClaimsForContainer();
    }

    void Forget() => (CurrentData, IsInitialized, _initializedEventFired) = (null, false, false);

    DailyRewardData Accept(DailyRewardData data, string source)
    {
        if (!IsInitialized) DailyRewardsLogger.Service.Info($"Container '{ContainerId}' initialized ({source})");
        IsInitialized = true;
        ProcessDataUpdate(data);
        if (!_initializedEventFired)
        {
            _initializedEventFired = true;
            OnFirstInitialized?.Invoke();
        }
        return data;
    }

    /// <param name="known">How many answers had been taken over when the action was sent.</param>
    /// <param name="data">What the player has since, if the backend says so.</param>
    /// <param name="cancellationToken">Ends the synchronisation.</param>
    async Task FinishActionAsync(int known, DailyRewardData? data, CancellationToken cancellationToken)
    {
        bool isOld = data != null && known != _updates;
        if (data != null && !isOld) ProcessDataUpdate(data);
        if (AutoSyncAfterAction || isOld) await SyncAsync(cancellationToken);
    }
}
