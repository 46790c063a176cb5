using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Cache;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IPlayerProfileService"/>
public sealed class PlayerProfileService : IPlayerProfileService, IPlayerProfileDebugService
{
    // Stands in the cache for an id that nobody has.
    static readonly PlayerData NullProfileSentinel = new();

    readonly IPlayerProfileClient _client;
    readonly LruCache<string, PlayerData>? _cache;
    readonly SharedRequests<PlayerData?> _ownRequest = new(), _inFlightRequests = new();
    readonly SharedRequests<Dictionary<string, PlayerData>> _inFlightBatchRequests = new();
    readonly Lock _ownProfileLock = new();

    PlayerData? _ownProfileCache;
    bool _ownProfileFetched;

    /// <summary>Counts how often the own profile was replaced or forgotten.</summary>
    int _ownProfileChanges;
    volatile bool _disposed;

    public PlayerProfileService(IPlayerProfileClient client, INorvekSettings settings, TimeProvider? clock = null)
    {
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(settings);
        _client = client;
        if (settings.CacheTtl == TimeSpan.Zero) return;
        if (settings.CacheCapacity < 1) throw new ArgumentOutOfRangeException(nameof(settings), "CacheCapacity must be > 0");
        _cache = new(settings.CacheCapacity, settings.CacheTtl, clock);
    }

    public Task<PlayerData?> GetPlayerProfileAsync(CancellationToken cancellationToken = default)
    {
        ThrowIfDisposed();
        lock (_ownProfileLock) return _ownProfileFetched ? Task.FromResult(_ownProfileCache) : _ownRequest.Get("", FetchOwnAsync, cancellationToken);
    }

    public Task<PlayerData?> GetPlayerProfileForUserAsync(string userId, CancellationToken cancellationToken = default)
    {
        ThrowIfDisposed();
        Require(userId);
        if (_cache?.TryGet(userId, out PlayerData? known) == true) return Task.FromResult(known == NullProfileSentinel ? null : known);
        return _inFlightRequests.Get(userId, FetchOneAsync, cancellationToken);

        async Task<PlayerData?> FetchOneAsync(CancellationToken token) =>
            (await FetchAsync([userId], $"Failed to fetch player profile for user '{userId}'", token)).GetValueOrDefault(userId);
    }

    public async Task<Dictionary<string, PlayerData>> GetPlayerProfilesForUsersAsync(IEnumerable<string> userIds, CancellationToken cancellationToken = default)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(userIds);
        Dictionary<string, PlayerData> found = [];
        List<string> missing = [];
        foreach (string userId in userIds)
        {
            if (_cache?.TryGet(userId, out PlayerData? known) != true) missing.Add(userId);
            else if (known != NullProfileSentinel) found[userId] = known!;
        }
        if (missing.Count == 0) return found;
        missing.Sort(StringComparer.Ordinal);
        Dictionary<string, PlayerData> fetched = await _inFlightBatchRequests.Get(
            string.Join(',', missing), token => FetchAsync(missing, "Failed to fetch player profiles in batch", token), cancellationToken);
        foreach ((string userId, PlayerData profile) in fetched) found[userId] = profile;
        return found;
    }

    public async Task<UpdatePlayerProfileResponse> UpdatePlayerProfileAsync(
        string? displayName = null, string? avatarId = null, string? avatarUrl = null, string? countryCode = null, string? frameId = null,
        IEnumerable<string>? badgeIds = null, CancellationToken cancellationToken = default)
    {
        ThrowIfDisposed();
        int changes = _ownProfileChanges;
        UpdatePlayerProfileResponse answer =
            await _client.UpdatePlayerProfileAsync(displayName, avatarId, avatarUrl, countryCode, frameId, badgeIds, cancellationToken);
        if (answer.Result != UpdatePlayerProfileResult.Success) return answer;
        // Meanwhile somebody else may have signed in, or another change may have overtaken this one: then the next read asks the backend what holds.
        bool isLatest = changes == _ownProfileChanges;
        SetOwn(isLatest ? answer.PlayerProfile : null, isLatest);
        return answer;
    }

    public Task DebugUpdateBadgeAsync(string userId, int bestPosition, string campaignId, int tier, int counter, CancellationToken cancellationToken = default)
    {
        ThrowIfDisposed();
        return _client.DebugUpdateBadgeAsync(userId, bestPosition, campaignId, tier, counter, cancellationToken);
    }

    public void EvictFromCache(string userId)
    {
        ThrowIfDisposed();
        Require(userId);
        _cache?.Evict(userId);
    }

    public void ClearCache()
    {
        ThrowIfDisposed();
        _cache?.Clear();
        SetOwn(null, false);
    }

    public void Dispose()
    {
        if (_disposed) return;
        ClearCache();
        _disposed = true;
        _inFlightRequests.CancelAll();
        _inFlightBatchRequests.CancelAll();
    }

    /// <summary>Replaces the own profile, and cancels the request that is still under way: it would bring an older one.</summary>
    void SetOwn(PlayerData? profile, bool isKnown)
    {
        lock (_ownProfileLock)
        {
            (_ownProfileCache, _ownProfileFetched) = (profile, isKnown);
            _ownProfileChanges++;
            _ownRequest.CancelAll();
        }
    }

    async Task<PlayerData?> FetchOwnAsync(CancellationToken token)
    {
        try
        {
            PlayerData? profile = await _client.GetPlayerProfileAsync(token).ConfigureAwait(false);
            lock (_ownProfileLock)
            {
                token.ThrowIfCancellationRequested();
                (_ownProfileCache, _ownProfileFetched) = (profile, true);
            }
            return profile;
        }
        catch (Exception exception)
        {
            NorvekLogger.PlayerProfile.Exception(exception, "Failed to fetch own player profile");
            throw;
        }
    }

    async Task<Dictionary<string, PlayerData>> FetchAsync(List<string> userIds, string failure, CancellationToken token)
    {
        try
        {
            Dictionary<string, PlayerData> found = await _client.GetPlayerProfilesWithFallbackAsync(userIds, token).ConfigureAwait(false);
            foreach (string userId in userIds) _cache?.Set(userId, found.GetValueOrDefault(userId, NullProfileSentinel));
            return found;
        }
        catch (Exception exception)
        {
            NorvekLogger.PlayerProfile.Exception(exception, failure);
            throw;
        }
    }

    void ThrowIfDisposed() => ObjectDisposedException.ThrowIf(_disposed, this);

    static void Require(string? userId)
    {
        if (string.IsNullOrEmpty(userId)) throw new ArgumentException("User ID cannot be null or empty", nameof(userId));
    }
}
