namespace Quelto.Norvek;

/// <summary>What the backend remembers of users and their visits.</summary>
public interface IUserClient : INorvekClient
{
    /// <summary>The player who is signed in.</summary>
    string? UserId { get; }
    Task<UserClientAttributes> GetUserClientAttributesAsync(string userId, CancellationToken cancellationToken = default);
    Task<UserLastActiveTime> GetUserLastActiveTimeAsync(string userId, CancellationToken cancellationToken = default);
}
