namespace Quelto.Norvek.Services;

/// <summary>What the backend remembers of players' visits.</summary>
public interface IUserService
{
    /// <summary>Null when nobody is signed in.</summary>
    string? UserId { get; }
    Task<UserClientAttributes> GetClientAttributesAsync(string userId, CancellationToken cancellationToken = default);
    Task<UserLastActiveTime> GetLastActiveTimeAsync(string userId, CancellationToken cancellationToken = default);
    Task<UserClientAttributes> GetCurrentUserAttributesAsync(CancellationToken cancellationToken = default);
}
