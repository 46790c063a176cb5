/*
 * Keeps the schedule of one user at a time and answers from it until the user changes or
 * InvalidateListCache drops it. List fetches with one retry, and FetchAsync stores the answer
 * together with the moment it came. TryGetTiming reads both to turn the backend's offsets into
 * dates, so it finds nothing until a fetch has succeeded.
 */
using Quelto.Norvek.FeatureInstance.Diagnostics;
using Quelto.Norvek.Internal;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.FeatureInstance.Internal;

/// <inheritdoc cref="IFeatureInstanceService"/>
public sealed partial class FeatureInstanceService : IFeatureInstanceService
{
    const int FailuresBeforeWarning = 2;

    readonly IFeatureInstanceClient _client;
    readonly IUserClient _userClient;
    readonly ITrustedTimeService? _trustedTimeService;

    FeatureInstanceListResult? _cachedList;
    /// <summary>
    /// Set before the fetch, so it names the user last asked for, even when no list came.
    /// </summary>
    string? _cachedUserId;

    /// <summary>The moment in which the list came, from which its times count.</summary>
    DateTime _listAnchorUtc;
    /// <summary>
    /// Counts attempts, not calls: one List that fails twice brings it to 2, and the next one for
    /// the same user logs the warning first.
    /// </summary>
    int _failedListAttempts;

    public FeatureInstanceService(IFeatureInstanceClient client, IUserClient userClient, ITrustedTimeService? trustedTimeService)
    {
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(userClient);
        (_client, _userClient, _trustedTimeService) = (client, userClient, trustedTimeService);
    }

    public bool IsReady => _client.IsReady;

    static LogCategory Log => FeatureInstanceLogger.Service;

    /// <summary>
    /// Both the anchor and TryGetTiming's present come from here, so a clock that is steadily an
    /// hour off shifts both alike and leaves the remaining time right.
    /// </summary>
    DateTime UtcNow => _trustedTimeService?.UtcNow ?? DateTime.UtcNow;

    public async Task<FeatureInstanceListResult> List(CancellationToken cancellationToken = default)
    {
        string? userId = _userClient.UserId;
        if (_cachedList != null && _cachedUserId == userId) return _cachedList;
        if (_cachedUserId != userId) _failedListAttempts = 0;
        _cachedUserId = userId;
        // Dropped before the fetch, so that a failure leaves no timing instead of the previous
        // user's.
        DropList();
        if (_failedListAttempts >= FailuresBeforeWarning)
            Log.Warn($"FeatureInstanceService.List: retrying after {FailuresBeforeWarning} init failures. The service may be in a degraded state.");
        // A cancellation passes both filters: it isn't counted, logged or retried.
        try { return await FetchAsync(cancellationToken); }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            _failedListAttempts++;
            Log.Warn($"FeatureInstanceService.List: first attempt failed ({exception.Message}). Retrying once.");
        }
        try
        {
            FeatureInstanceListResult list = await FetchAsync(cancellationToken);
            Log.Warn("FeatureInstanceService.List: retry succeeded after initial failure.");
            return list;
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            _failedListAttempts++;
            Log.Warn($"FeatureInstanceService.List: retry also failed ({exception.Message}). Propagating exception.");
            throw;
        }
    }

    public void InvalidateListCache()
    {
        DropList();
        _failedListAttempts = 0;
    }

    async Task<FeatureInstanceListResult> FetchAsync(CancellationToken cancellationToken)
    {
        // Read before the wait, as the user may change during it. The caller then still gets the
        // list, but it isn't cached.
        string? userId = _userClient.UserId;
        FeatureInstanceListResult list = await _client.EnsureInitialized().List(cancellationToken);
        // What was asked for another player is none of this one's business.
        if (_userClient.UserId == userId) (_cachedList, _listAnchorUtc, _failedListAttempts) = (list, UtcNow, 0);
        return list;
    }

    /// <summary>
    /// The warning flags go with the list, so a new one can warn again. The user's id stays, since
    /// a null list is enough to force a fetch.
    /// </summary>
    void DropList() => (_cachedList, _listAnchorUtc, _hasWarnedOfDeltas, _hasWarnedOfSharedContainer) = (null, default, false, false);
}
