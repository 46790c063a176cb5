using Stub = Norvek.Protobuf.UserService.UserServiceClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IUserClient"/>
public sealed class GrpcUserClient() : GrpcClient<Stub>(static channel => new(channel)), IUserClient
{
    public string? UserId => IsReady ? Server.UserId : null;

    public async Task<UserClientAttributes> GetUserClientAttributesAsync(string userId, CancellationToken cancellationToken = default)
    {
        Require(userId, "User ID", nameof(userId));
        Wire.GetUserClientAttributesResp answer =
            await Rpc.GetUserClientAttributesAsync(new() { UserId = userId }, UserHeaders(), cancellationToken: cancellationToken);
        return new() { UserId = answer.UserId, Attributes = Map(answer.ClientAttributes) };
    }

    public async Task<UserLastActiveTime> GetUserLastActiveTimeAsync(string userId, CancellationToken cancellationToken = default)
    {
        Require(userId, "User ID", nameof(userId));
        Wire.GetUserLastActiveTimeResp answer =
            await Rpc.GetUserLastActiveTimeAsync(new() { UserId = userId }, UserHeaders(), cancellationToken: cancellationToken);
        return new() { UserId = answer.UserId, LastActiveTimeUnix = answer.LastActiveTimeUnix };
    }

    static ClientAttributes? Map(Wire.ClientAttributes? source) => source == null ? null : new()
    {
        Platform = source.Platform is { } platform ? new() { Platform = platform.Platform, UpdatedUnix = platform.UpdatedUnix } : null,
        Version = source.Version is { } version ? new() { Version = version.Version, UpdatedUnix = version.UpdatedUnix } : null,
    };
}
