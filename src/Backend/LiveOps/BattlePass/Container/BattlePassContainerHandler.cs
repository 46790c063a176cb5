using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.BattlePass.Internal.Analytics;
using Quelto.Norvek.BattlePass.Settings;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>
/// One battle pass of the player who is signed in: keeps what he has of it on this device, and brings that together with what the backend knows. It is over as
/// soon as somebody else signs in.
/// </summary>
sealed partial class BattlePassContainerHandler(
    string containerId, string? instanceId, IBattlePassClient client,
    PlayerRecord<BattlePassDataCache> cacheRecord, PlayerRecord<BattlePassPendingUnlockCache> journalRecord,
    Func<IBattlePassPaymentProvider?> getPaymentProvider, Action<BattlePassDiscardedUnlock> reportDiscardedPaidUnlock,
    IConnectivityService? connectivityService, ITrustedTimeService? trustedTimeService, BattlePassTrackerRegistry? trackerRegistry,
    IBattlePassFeatureInstanceAssociationCache? featureInstanceCache, IFeatureInstanceService? featureInstanceService) : IBattlePassContainer, IContainerHandler
{
    readonly BattlePassDataCache _cache = cacheRecord.Value!;
    readonly BattlePassPendingUnlockCache _pendingUnlockCache = journalRecord.Value!;
    readonly string _premiumId = BattlePassStepReachedPayloadBuilder.ResolvePremiumTrackId(BattlePassSettingsAsset.Load());
    IFeatureInstanceService? _featureInstanceService = featureInstanceService;
    bool _featureInstanceServiceMissingLogged;
    bool _isShutDown;

    /// <summary>How many of the backend's answers were taken over.</summary>
    int _snapshots;

    public event Action<BattlePassData>? OnDataUpdated;

    public string ContainerId => containerId;
    public string BackendInstanceId { get; } = instanceId ?? containerId;
    public BattlePassData? CurrentData { get; private set; } = cacheRecord.Value!.DataByContainerId.GetValueOrDefault(containerId);
    public bool HasSyncedOnce => !IsOver && _cache.HasSyncedOnceByContainerId.GetValueOrDefault(ContainerId);
    public bool IsInitialized => HasSyncedOnce && CurrentData != null;

    /// <summary>
    /// True when another player has signed in, or the container was bound anew. What is still under way may neither be sent for him nor reach his records.
    /// </summary>
    bool IsOver => _isShutDown || cacheRecord.Value != _cache;

    public async Task<BattlePassData?> SyncAsync(Dictionary<string, int>? balance, CancellationToken cancellationToken = default)
    {
        await RecoverPendingUnlocksAsync(cancellationToken);
        while (true)
        {
            ThrowIfOver();
            int known = _snapshots;
            List<BattlePassClaimedMilestoneRef> milestones = CollectLocalClaimedMilestones();
            int infiniteClaims = CurrentData?.InfiniteClaimCount ?? 0;
            BattlePassData? answer = await client.SyncAsync(BackendInstanceId, balance, milestones, infiniteClaims, cancellationToken);
            if (known == _snapshots)
            {
                ApplyServerSnapshot(answer, milestones, infiniteClaims);
                return CurrentData;
            }
            // This answer may be older than one that came meanwhile: the player would lose tokens, or see the lock of a track again that he has paid for.
            // The backend has his balance by now, and perhaps a newer one.
            balance = null;
        }
    }

    public Task<Dictionary<string, BattlePassConfig>> GetConfigsAsync(CancellationToken cancellationToken = default) =>
        client.GetConfigsAsync([BackendInstanceId], cancellationToken);

    public bool TryGetSeasonTiming(out FeatureInstanceTiming timing)
    {
        if (_featureInstanceService == null) QueltoPlimsaServices.TryGet(out _featureInstanceService);
        if (_featureInstanceService != null) return _featureInstanceService.TryGetTiming(ContainerId, out timing);
        if (!_featureInstanceServiceMissingLogged)
        {
            BattlePassLogger.Service.Warn($"TryGetSeasonTiming on '{ContainerId}': IFeatureInstanceService is not registered. " +
                "Season timing is unavailable for this session.");
        }
        _featureInstanceServiceMissingLogged = true;
        timing = default;
        return false;
    }

    public void Shutdown()
    {
        _isShutDown = true;
        CurrentData = null;
        OnDataUpdated = null;
    }

    void ThrowIfOver()
    {
        if (IsOver) throw new OperationCanceledException("This battle pass is over, or another player has signed in.");
    }

    List<BattlePassClaimedMilestoneRef> CollectLocalClaimedMilestones() =>
    [
        .. BattlePassDataInspection.GetMilestonesByStatus(CurrentData, "", BattlePassMilestoneStatus.Claimed)
            .Select(static claimed => new BattlePassClaimedMilestoneRef(claimed.TrackId, claimed.MilestoneNum)),
    ];

    /// <summary>Keeps what has changed, on the device as well, and tells everybody.</summary>
    void Publish()
    {
        _cache.DataByContainerId[ContainerId] = CurrentData!;
        cacheRecord.RequestFlush();
        OnDataUpdated?.Invoke(CurrentData!);
    }
}
