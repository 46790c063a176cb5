using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.BattlePass.Internal;

// The tracks that a player pays for. His payment stands in the journal, a file on this device, until the backend has opened the track.
sealed partial class BattlePassContainerHandler
{
    readonly Dictionary<string, Task<BattlePassUnlockResult>> _unlocksUnderWay = [];

    bool IsConnected => connectivityService is null or { CurrentState: NetworkState.Connected };

    /// <summary>Who taps again while he is still paying gets the result of the first tap.</summary>
    public Task<BattlePassUnlockResult> TryUnlockTrackAsync(string trackId, string productId, CancellationToken cancellationToken = default) =>
        FindUnlockUnderWay(trackId) ?? (_unlocksUnderWay[trackId] = BuyTrackAsync(trackId, productId, cancellationToken));

    /// <summary>Whether a track is neither open nor being paid for.</summary>
    public bool IsForSale(string trackId) => FindUnlockUnderWay(trackId) == null && !IsOpen(trackId);

    bool IsOpen(string trackId) => CurrentData?.FindTrack(trackId) is { Locked: false };

    Task<BattlePassUnlockResult>? FindUnlockUnderWay(string trackId) =>
        _unlocksUnderWay.GetValueOrDefault(trackId) is { IsCompleted: false } running ? running : null;

    async Task<BattlePassUnlockResult> BuyTrackAsync(string trackId, string productId, CancellationToken cancellationToken)
    {
        IBattlePassPaymentProvider provider = getPaymentProvider()
            ?? throw new InvalidOperationException("No payment provider registered. Call SetPaymentProvider before attempting to unlock.");
        if (!IsConnected)
        {
            BattlePassLogger.Service.Info($"TryUnlockTrackAsync: connectivity not Connected ({connectivityService!.CurrentState}); " +
                $"refusing track '{trackId}' unlock. Studio should retry on the next OnConnectivityChanged.");
            return new() { OnlineRequired = true, Data = CurrentData };
        }
        if (IsOpen(trackId)) return new() { Success = true, PaymentSucceeded = true, Data = CurrentData };
        // Who has paid and still sees a lock taps again. He must not pay twice.
        PendingTrackUnlock? unlock = _pendingUnlockCache.Unlocks.Find(
            paid => paid.ContainerId == ContainerId && paid.TrackId == trackId && paid.InstanceId == BackendInstanceId);
        if (unlock == null)
        {
            if (!await provider.ProcessPaymentAsync(productId, cancellationToken))
            {
                BattlePassLogger.Service.Info($"Payment declined for product '{productId}', track '{trackId}' not unlocked");
                return new() { Data = CurrentData };
            }
            unlock = new() { ContainerId = ContainerId, TrackId = trackId, InstanceId = BackendInstanceId };
            _pendingUnlockCache.Unlocks.Add(unlock);
            await journalRecord.FlushNowAsync();
        }
        return await UnlockPaidTrackAsync(unlock, productId, cancellationToken);
    }

    async Task<BattlePassUnlockResult> UnlockPaidTrackAsync(PendingTrackUnlock unlock, string productId, CancellationToken cancellationToken)
    {
        try
        {
            ApplyServerSnapshot(await OpenAsync(unlock, cancellationToken));
            await journalRecord.FlushNowAsync();
            BattlePassLogger.Service.Info($"Track '{unlock.TrackId}' unlocked via product '{productId}' (container {ContainerId})");
            return new() { Success = true, PaymentSucceeded = true, Data = CurrentData };
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            BattlePassLogger.Service.Warn($"Track '{unlock.TrackId}' (product '{productId}') payment succeeded but server unlock failed: " +
                $"{exception.Message}. Pending unlock persisted; will retry on next SyncAsync.");
            return new() { PaymentSucceeded = true, Data = CurrentData };
        }
    }

    /// <summary>Opens a track that nobody has paid for, for testers.</summary>
    public async Task<BattlePassData?> UnlockTrackInternalAsync(string trackId, CancellationToken cancellationToken)
    {
        ApplyServerSnapshot(await client.UnlockTrackAsync(BackendInstanceId, trackId, cancellationToken));
        return CurrentData;
    }

    /// <summary>Opens what was paid for and isn't open yet, and gives up what was paid for in another season.</summary>
    async Task RecoverPendingUnlocksAsync(CancellationToken cancellationToken)
    {
        List<BattlePassDiscardedUnlock> lost = QuarantineForeignInstanceUnlocks();
        bool isDirty = lost.Count > 0;
        if (IsConnected)
            foreach (PendingTrackUnlock unlock in _pendingUnlockCache.Unlocks.FindAll(unlock => unlock.ContainerId == ContainerId))
                isDirty |= await TryReplayAsync(unlock, cancellationToken);
        if (!isDirty) return;
        // A loss is told only when it is written. GetDiscardedPaidUnlocksAsync has it in any case.
        try { await journalRecord.FlushNowAsync(); }
        catch (Exception exception)
        {
            BattlePassLogger.Service.Warn($"Pending unlock cache flush failed after recovery/quarantine on container '{ContainerId}': {exception.Message}. " +
                "In-memory state is correct; it will be retried on the next write.");
            return;
        }
        lost.ForEach(reportDiscardedPaidUnlock);
    }

    /// <summary>True when the track is open now.</summary>
    async Task<bool> TryReplayAsync(PendingTrackUnlock unlock, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        BattlePassLogger.Service.Info($"Recovering pending track unlock '{unlock.TrackId}' on container '{ContainerId}'.");
        try
        {
            ApplyServerSnapshot(await OpenAsync(unlock, cancellationToken));
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            BattlePassLogger.Service.Warn($"Pending track unlock recovery failed for '{unlock.TrackId}' on container '{ContainerId}': {exception.Message}. " +
                "Will retry on next SyncAsync.");
        }
        return !_pendingUnlockCache.Unlocks.Contains(unlock);
    }

    /// <summary>The payment leaves the journal only when the player has got his track.</summary>
    async Task<BattlePassData?> OpenAsync(PendingTrackUnlock unlock, CancellationToken cancellationToken)
    {
        ThrowIfOver();
        int known = _snapshots;
        BattlePassData? data = await client.UnlockTrackAsync(BackendInstanceId, unlock.TrackId, cancellationToken);
        // A synchronisation that came first has opened the track as well, and may know of more tokens.
        if (known != _snapshots && IsOpen(unlock.TrackId!)) data = null;
        if ((data ?? CurrentData)?.FindTrack(unlock.TrackId) is not { Locked: false })
            throw new InvalidOperationException("The backend did not open the track.");
        _pendingUnlockCache.Unlocks.Remove(unlock);
        return data;
    }

    /// <summary>Gives up what was paid for in a season that is over, and returns it.</summary>
    List<BattlePassDiscardedUnlock> QuarantineForeignInstanceUnlocks()
    {
        List<BattlePassDiscardedUnlock> lost = _pendingUnlockCache.Discard(unlock =>
            unlock.ContainerId == ContainerId && !string.IsNullOrWhiteSpace(unlock.InstanceId) && unlock.InstanceId != BackendInstanceId);
        foreach (BattlePassDiscardedUnlock unlock in lost)
        {
            BattlePassLogger.Service.Error(
                $"Season rollover: paid track unlock '{unlock.TrackId}' on container '{ContainerId}' was purchased under instance '{unlock.InstanceId}' " +
                $"and will NOT be replayed against '{BackendInstanceId}'. The player was charged but never received the track; " +
                "recover it via IBattlePassService.GetDiscardedPaidUnlocksAsync / OnPendingUnlockDiscarded.");
        }
        return lost;
    }
}
