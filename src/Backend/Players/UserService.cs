using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IUserService"/>
public sealed class UserService : IUserService
{
    readonly INorvekServer server;

    public UserService(INorvekServer server)
    {
        ArgumentNullException.ThrowIfNull(server);
        this.server = server;
    }

    public string? UserId => server.UserId;

    IUserClient Client => server.IsInitialized
        ? server.GetClient<IUserClient>()
        : throw new InvalidOperationException("Norvek server is not initialized. Call NorvekPackage.InitializeServerAsync() first.");

    public Task<UserClientAttributes> GetClientAttributesAsync(string userId, CancellationToken cancellationToken = default)
    {
        Require(userId);
        return Client.GetUserClientAttributesAsync(userId, cancellationToken);
    }

    public Task<UserLastActiveTime> GetLastActiveTimeAsync(string userId, CancellationToken cancellationToken = default)
    {
        Require(userId);
        return Client.GetUserLastActiveTimeAsync(userId, cancellationToken);
    }

    public Task<UserClientAttributes> GetCurrentUserAttributesAsync(CancellationToken cancellationToken = default) => UserId is { Length: > 0 } userId
        ? Client.GetUserClientAttributesAsync(userId, cancellationToken)
        : throw new InvalidOperationException("No user is currently authenticated.");

    static void Require(string? userId)
    {
        if (string.IsNullOrEmpty(userId)) throw new ArgumentException("User ID cannot be null or empty", nameof(userId));
    }
}
