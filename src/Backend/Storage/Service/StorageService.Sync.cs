using Engine;
using Quelto.Plimsa.Core.Async;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Storage;

// Settling with the backend which of the player's installations may write. It holds the lock all the time, also while another installation has its turn.
public sealed partial class StorageService
{
    const string UserIdKey = "norvek.storage.userId";
    const int MinSyncDeadlineMs = 1000, MaxSyncDeadlineMs = 60000;

    /// <param name="Answer">What had to be done.</param>
    /// <param name="Result">How it ended. Who was the master already has sent nothing.</param>
    readonly record struct Handshake(SynchronizeStatus Answer, CompleteSyncResult Result)
    {
        /// <summary>The backend has all records as they are now.</summary>
        public bool HasSentAll => Answer != SynchronizeStatus.AlreadyMaster && Result.Status == CompleteSyncStatus.Success;
    }

    public Task SynchronizeAsync(CancellationToken cancellationToken = default)
    {
        if (IsSynced)
        {
            Log.Warn("Already initialized.");
            return Task.CompletedTask;
        }
        GetClient();
        if (!_apiService.IsUserAuthenticated) throw new InvalidOperationException("Server is not authenticated, ensure to connect to Norvek first!");
        if (string.IsNullOrWhiteSpace(_apiService.UserId))
            throw new InvalidOperationException("Authenticated session has no user id; refusing to synchronize to avoid cross-account local data leaks.");
        return SynchronizeAsync(_apiService.UserId, cancellationToken);
    }

    public Task ReSynchronizeAsync()
    {
        ThrowIfNotSynced();
        return StartOverAsync();
    }

    public Task EnsureSyncedAsync(CancellationToken cancellationToken = default) => IsSynced ? StartOverAsync() : SynchronizeAsync(cancellationToken);

    async Task StartOverAsync()
    {
        ReaderWriterLockExecutor? running;
        lock (_eventsLock) (_isInitialized, running, _rwLock) = (false, _rwLock, null);
        if (running != null) await running.ShutdownAsync();
        await SynchronizeAsync();
        Log.Info("Re-initialization complete.");
    }

    async Task SynchronizeAsync(string userId, CancellationToken cancellationToken)
    {
        ReaderWriterLockExecutor executor = _rwLock ?? RecreateRwLock();
        string previous = Preferences.GetText(UserIdKey);
        await executor.ExecuteWriteAsync(async token =>
        {
            if (!string.IsNullOrWhiteSpace(previous) && previous != userId) await ClearPersistentDataInternalAsync();
            await EnsureLocalDataOwnedByCurrentUserAsync(token);
            await SynchronizeInternalAsync(token);
        }, cancellationToken: cancellationToken);
        Preferences.SetText(UserIdKey, userId);
        Preferences.Save();
        OnSyncedDelegate? receivers;
        lock (_eventsLock)
        {
            if (_rwLock != executor)
            {
                Log.Warn("SynchronizeAsync completed against a superseded executor; concurrent ShutdownAsync/ReSynchronizeAsync took precedence. " +
                    "Skipping flip and subscriber invocation.");
                return;
            }
            _isInitialized = true;
            receivers = _onSynced;
        }
        try { await LoadAsync<StorageKeyValueStore>(CancellationToken.None); }
        catch (Exception exception) { Log.Exception(exception, "Failed to load kvstore!"); }
        receivers?.Invoke();
        Log.Info("Initialization complete.");
    }

    async Task<Handshake> SynchronizeInternalAsync(CancellationToken token)
    {
        try
        {
            SynchronizeResult answer = await TakeTurnAsync(token);
            HashSet<string> settled = answer.Status == SynchronizeStatus.AlreadyMaster
                ? []
                : await ResolveAndApplySyncConflictsAsync(answer.Objects, answer.ServerOverrides, token);
            // An override that could not be used stays with the backend.
            return new(answer.Status, answer.Status == SynchronizeStatus.AlreadyMaster
                ? new() { SyncStatus = new() { MasterInstallationId = InstallationId } }
                : await CompleteSynchronizationAsync(answer.ServerOverrides.Values.Where(imposed => settled.Contains(imposed.Key)), token));
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, "Synchronization failed");
            _trackerRegistry.NotifyCriticalError("SynchronizationFailed", exception, true);
            throw;
        }
    }

    /// <summary>Waits while another installation synchronises, but not for ever.</summary>
    async Task<SynchronizeResult> TakeTurnAsync(CancellationToken token)
    {
        int waits = 0, waitedMs = 0;
        string? other = null;
        while (true)
        {
            SynchronizeResult answer = await SynchronizeRpcWithRetryAsync(token);
            if (answer.Status != SynchronizeStatus.OtherDeviceSyncing)
            {
                if (waits > 0) _trackerRegistry.NotifySyncWaitCompleted(other, waits, waitedMs);
                return answer;
            }
            ActiveSyncData active = answer.ActiveSyncData ?? throw new InvalidOperationException("No active sync data returned from server");
            if (waits >= _settings.MaxSyncWaitRetries)
            {
                throw new InvalidOperationException($"Aborting synchronization after {waits} OtherDeviceSyncing waits " +
                    $"(limit {_settings.MaxSyncWaitRetries}); another device held the sync lock too long");
            }
            double left = (DateTimeOffset.FromUnixTimeSeconds(active.DeadlineUnix) - DateTimeOffset.UtcNow).TotalMilliseconds;
            int wait = (int)Math.Clamp(left, MinSyncDeadlineMs, MaxSyncDeadlineMs);
            await Task.Delay(wait, token);
            (waits, waitedMs, other) = (waits + 1, waitedMs + wait, active.SyncingInstallationId);
        }
    }

    async Task<SynchronizeResult> SynchronizeRpcWithRetryAsync(CancellationToken token)
    {
        BackOff backOff = new(_settings.MaxSyncRetries, _settings.SyncRetryBaseDelayMs, _settings.SyncRetryMaxDelayMs);
        while (true)
        {
            try { return await GetClient().SynchronizeAsync(InstallationId, token); }
            catch (Exception exception) when (IsFailure(exception))
            {
                if (!backOff.TryDelay(out Task? delay, out int delayMs, token))
                {
                    if (backOff.RetryCount > 0) Log.Error($"Maximum sync retry attempts ({backOff.MaxRetries}) reached, giving up");
                    throw;
                }
                Log.Warn($"Sync RPC failed: {exception.Message}. Retrying (attempt {backOff.RetryCount}/{backOff.MaxRetries}) after {delayMs}ms back-off");
                await WaitForRetryAsync(delay!, _settings.SyncRetryMaxDelayMs, "Sync", token);
            }
        }
    }

    /// <summary>When the network is gone, a little longer.</summary>
    async Task WaitForRetryAsync(Task delay, int capMs, string what, CancellationToken token)
    {
        DateTime deadline = ConnectivityAwaiter.StartCycleDeadlineUtc(capMs);
        await delay;
        int left = ConnectivityAwaiter.RemainingMs(deadline);
        if (left <= 0 || _connectivityService is not { CurrentState: not NetworkState.Connected and var state }) return;
        Log.Info($"{what} retry waiting on connectivity ({state}); up to {left}ms remaining in cycle budget (cap {capMs}ms).");
        await ConnectivityAwaiter.WaitForConnectedAsync(_connectivityService, left, token);
    }
}
