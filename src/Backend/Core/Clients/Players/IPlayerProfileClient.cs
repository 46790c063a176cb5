namespace Quelto.Norvek;

public enum UpdatePlayerProfileResult { Success, InvalidDisplayName, InvalidCountryCode }

public class UpdatePlayerProfileResponse
{
    /// <summary>The profile as it is now.</summary>
    public PlayerData? PlayerProfile { get; set; }
    public UpdatePlayerProfileResult Result { get; set; }
}

/// <summary>Reads players' profiles and changes one's own.</summary>
public interface IPlayerProfileClient : INorvekClient, IInitializable
{
    /// <summary>Of the player who is signed in.</summary>
    Task<PlayerData?> GetPlayerProfileAsync(CancellationToken cancellationToken = default);

    /// <summary>By user id; unknown ones are left out.</summary>
    Task<Dictionary<string, PlayerData>> GetPlayerProfilesAsync(IEnumerable<string>? userIds, CancellationToken cancellationToken = default);

    /// <summary>By user id, also with what the backend has in place of a profile that is missing.</summary>
    Task<Dictionary<string, PlayerData>> GetPlayerProfilesWithFallbackAsync(IEnumerable<string>? userIds, CancellationToken cancellationToken = default);

    /// <summary>Null leaves a value as it is, and so does an empty list of badges.</summary>
    Task<UpdatePlayerProfileResponse> UpdatePlayerProfileAsync(
        string? displayName, string? avatarId, string? avatarUrl, string? countryCode, string? frameId, IEnumerable<string>? badgeIds,
        CancellationToken cancellationToken = default);

    /// <summary>Only a server for developers allows it.</summary>
    Task DebugUpdateBadgeAsync(string userId, int bestPosition, string campaignId, int tier, int counter, CancellationToken cancellationToken = default);
}
