using Quelto.Norvek.Internal;
using Stub = Norvek.Protobuf.FeatureInstanceService.FeatureInstanceServiceClient;

namespace Quelto.Norvek.FeatureInstance.Internal.Grpc;

/// <inheritdoc cref="IFeatureInstanceClient"/>
public sealed class GrpcFeatureInstanceClient() : GrpcClient<Stub>(static channel => new(channel)), IFeatureInstanceClient
{
    public async Task<FeatureInstanceListResult> List(CancellationToken cancellationToken = default)
    {
        // The backend chooses the player's events by what it is told here of him and his device.
        Wire.FeatureInstanceListReq request = new() { QxParams = NorvekProtoMapper.MapQxParams(await Server.GetQPParamsAsync()) };
        Wire.FeatureInstanceListResp answer = await Call(Rpc.FeatureInstanceListAsync, request, cancellationToken);
        return new()
        {
            Instances = [.. answer.Instances.Select(FeatureInstanceMapper.MapInstance)],
            PermanentInstances = [.. answer.PermanentInstances.Select(FeatureInstanceMapper.MapPermanentInstance)],
        };
    }
}
