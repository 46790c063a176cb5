using Grpc.Core;
using Stub = Norvek.Protobuf.Presence.PresenceClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IPresenceClient"/>
public sealed class GrpcPresenceClient() : GrpcClient<Stub>(static channel => new(channel)), IPresenceClient
{
    public async Task<PresencePingResult> PresencePingAsync(
        PresenceStatus status, IReadOnlyDictionary<string, string>? metadata = null, string? installationIdMutex = null,
        CancellationToken cancellationToken = default)
    {
        Wire.PresencePingReq request = new() { Status = GrpcPresenceProtoMapper.MapStatus(status) };
        if (!string.IsNullOrEmpty(installationIdMutex)) request.InstallationIdMutex = installationIdMutex;
        foreach ((string name, string value) in metadata ?? new Dictionary<string, string>()) request.Metadata[name] = value;
        try { return GrpcPresenceProtoMapper.MapPingResult(await Rpc.PresencePingAsync(request, UserHeaders(), cancellationToken: cancellationToken)); }
        catch (RpcException exception) when (exception.StatusCode == StatusCode.Cancelled && cancellationToken.IsCancellationRequested)
        {
            throw new OperationCanceledException(exception.Message, exception, cancellationToken);
        }
    }
}
