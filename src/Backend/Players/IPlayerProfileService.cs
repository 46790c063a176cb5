namespace Quelto.Norvek.Services;

/// <summary>What players show of themselves. One's own profile is kept until a logout, those of others for a while.</summary>
public interface IPlayerProfileService : IDisposable
{
    Task<PlayerData?> GetPlayerProfileAsync(CancellationToken cancellationToken = default);

    /// <summary>Null when nobody has that id.</summary>
    Task<PlayerData?> GetPlayerProfileForUserAsync(string userId, CancellationToken cancellationToken = default);

    /// <summary>By id, without those that nobody has.</summary>
    Task<Dictionary<string, PlayerData>> GetPlayerProfilesForUsersAsync(IEnumerable<string> userIds, CancellationToken cancellationToken = default);

    /// <summary>Null leaves a value as it is.</summary>
    Task<UpdatePlayerProfileResponse> UpdatePlayerProfileAsync(
        string? displayName = null, string? avatarId = null, string? avatarUrl = null, string? countryCode = null, string? frameId = null,
        IEnumerable<string>? badgeIds = null, CancellationToken cancellationToken = default);
    void EvictFromCache(string userId);
    void ClearCache();
}

public interface IPlayerProfileDebugService
{
    /// <summary>Only a server for developers allows it.</summary>
    Task DebugUpdateBadgeAsync(string userId, int bestPosition, string campaignId, int tier, int counter, CancellationToken cancellationToken = default);
}
