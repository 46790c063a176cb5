using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <inheritdoc cref="IStreakTournamentContainer"/>
sealed partial class StreakTournamentContainerHandler : IStreakTournamentContainer, IContainerHandler
{
    readonly IStreakTournamentClient _client;
    readonly StreakTournamentDataCache _cache;
    readonly Action _requestFlush;
    readonly ITrustedTimeService _trustedTimeService;
    readonly Action _ensureAuthenticated;
    readonly IConnectivityService? _connectivityService;
    readonly StreakTournamentTrackerRegistry? _trackerRegistry;
    readonly IStreakTournamentFeatureInstanceAssociationCache? _featureInstanceCache;
    readonly Func<string?> _resolveLocalUserId;

    /// <summary>Nothing up to this milestone is announced again.</summary>
    int _lastEmittedClaimableMilestoneNum;

    /// <summary>The stored race was over before the game started, and those who listen now haven't heard of it yet.</summary>
    bool _pendingHydratedRaceFinished;
    bool _isShutDown;

    /// <param name="cache">Shared by all containers; what it holds of this one is what the handler begins with.</param>
    /// <param name="requestFlush">Asks for the cache to be saved.</param>
    /// <param name="ensureAuthenticated">Fails when nobody is signed in.</param>
    public StreakTournamentContainerHandler(
        string containerId, IStreakTournamentClient client, StreakTournamentDataCache cache, Action requestFlush, ITrustedTimeService trustedTimeService,
        Action ensureAuthenticated, IConnectivityService? connectivityService = null, StreakTournamentTrackerRegistry? trackerRegistry = null,
        IStreakTournamentFeatureInstanceAssociationCache? featureInstanceCache = null, Func<string?>? resolveLocalUserId = null)
    {
        ArgumentNullException.ThrowIfNull(containerId);
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(cache);
        ArgumentNullException.ThrowIfNull(requestFlush);
        ArgumentNullException.ThrowIfNull(trustedTimeService);
        ArgumentNullException.ThrowIfNull(ensureAuthenticated);
        (ContainerId, _client, _cache, _requestFlush) = (containerId, client, cache, requestFlush);
        (_trustedTimeService, _ensureAuthenticated, _connectivityService) = (trustedTimeService, ensureAuthenticated, connectivityService);
        (_trackerRegistry, _featureInstanceCache, _resolveLocalUserId) = (trackerRegistry, featureInstanceCache, resolveLocalUserId ?? (static () => null));
        CurrentData = cache.DataByContainerId.GetValueOrDefault(containerId);
        IsInitialized = Race != null;
        _lastEmittedClaimableMilestoneNum = Race?.LastClaimedMilestoneNum ?? 0;
        _pendingHydratedRaceFinished = CurrentData is { Status: StreakTournamentRaceStatus.Finished };
    }

    public event Action<StreakTournamentData>? OnDataUpdated;
    public event Action<StreakTournamentSyncResult>? OnSyncCompleted;
    public event Action<StreakTournamentData>? OnRaceFinished;
    public event Action<int, int>? OnProgressChanged;
    public event Action<StreakTournamentMilestone>? OnPersonalMilestoneClaimable;
    public event Action<StreakTournamentMilestone>? OnPersonalMilestoneClaimed;
    public event Action<int, int>? OnStreakMultiplierAdvanced;
    public event Action<int>? OnStreakBroken;
    public event Action<StreakTournamentClaimLeaderboardRewardResult>? OnLeaderboardRewardClaimed;

    public string ContainerId { get; }
    public bool IsInitialized { get; private set; }

    /// <summary>The very object that the cache holds.</summary>
    public StreakTournamentData? CurrentData { get; private set; }
    public bool IsRaceRunning => Race != null && !IsFinished;
    public bool CanClaimLeaderboard => IsFinished && IsOnline;

    public TimeSpan TimeUntilCurrentCycleEnds
    {
        get
        {
            if (CurrentData?.CurrentCycleInfo?.Timing is not { } timing || SyncAnchorUtc is not { } toldAt) return TimeSpan.Zero;
            TimeSpan left = toldAt.AddSeconds(-timing.EndDeltaSeconds) - _trustedTimeService.UtcNow;
            return left > TimeSpan.Zero ? left : TimeSpan.Zero;
        }
    }

    StreakTournamentRaceData? Race => CurrentData?.Race;
    bool IsFinished => CurrentData is { Status: StreakTournamentRaceStatus.Finished };
    bool IsOnline => _connectivityService is null or { CurrentState: NetworkState.Connected };

    /// <summary>When the server last told the cycle's times, which count from that moment.</summary>
    DateTime? SyncAnchorUtc => _cache.LastSyncTrustedAtUtcByContainerId.TryGetValue(ContainerId, out DateTime time) ? time : null;

    /// <summary>Lets go of everybody who listens. An answer that is still to come changes nothing any more.</summary>
    public void Shutdown()
    {
        _isShutDown = true;
        (IsInitialized, CurrentData) = (false, null);
        OnDataUpdated = OnRaceFinished = null;
        OnSyncCompleted = null;
        OnProgressChanged = OnStreakMultiplierAdvanced = null;
        OnPersonalMilestoneClaimable = OnPersonalMilestoneClaimed = null;
        OnStreakBroken = null;
        OnLeaderboardRewardClaimed = null;
    }

    /// <summary>For testers: forgets the tournament on this device.</summary>
    public void DebugApplyLocalReset()
    {
        (CurrentData, IsInitialized, _lastEmittedClaimableMilestoneNum) = (null, false, 0);
        _cache.DataByContainerId.Remove(ContainerId);
        _cache.LastSyncTrustedAtUtcByContainerId.Remove(ContainerId);
        _requestFlush();
    }

    /// <summary>Tells of a race that was over before this start of the game.</summary>
    public void EmitPendingRaceFinishedIfNeeded()
    {
        if (!_pendingHydratedRaceFinished || !IsFinished) return;
        _pendingHydratedRaceFinished = false;
        EmitEnded();
        OnRaceFinished?.Invoke(CurrentData!);
    }

    /// <summary>Saves the player's tournament, and tells who listens that it has changed.</summary>
    void Persist()
    {
        _cache.DataByContainerId[ContainerId] = CurrentData!;
        _requestFlush();
        OnDataUpdated?.Invoke(CurrentData!);
    }
}
