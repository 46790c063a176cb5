using Stub = Norvek.Protobuf.QueltoTune.QueltoTuneClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IQueltoTuneClient"/>
public sealed class GrpcQueltoTuneClient() : GrpcClient<Stub>(static channel => new(channel)), IQueltoTuneClient
{
    public async Task<ConfigResponse> SetQueltoTuneConfigDebug(string id, string json, CancellationToken cancellationToken = default)
    {
        Require(id, "Id", nameof(id));
        Require(json, "Json", nameof(json));
        Wire.SetQueltoTuneConfigResp answer = await Rpc.SetQueltoTuneConfigDebugAsync(
            new() { ConfigId = id, ConfigJson = json }, UserHeaders(), cancellationToken: cancellationToken);
        return new() { Id = answer.ConfigId, Json = answer.ConfigJson };
    }

    public async Task<ConfigResponse> GetQueltoTuneConfig(string id, string featureId, CancellationToken cancellationToken = default) =>
        Map(await Rpc.GetQueltoTuneConfigAsync(Request(id, featureId), UserHeaders(), cancellationToken: cancellationToken));

    public async Task<ConfigResponse> GetQueltoTuneConfigWithFallback(string id, string featureId, CancellationToken cancellationToken = default) =>
        Map(await Rpc.GetQueltoTuneConfigWithFallbackAsync(Request(id, featureId), UserHeaders(), cancellationToken: cancellationToken));

    static Wire.GetQueltoTuneConfigReq Request(string id, string featureId)
    {
        Require(id, "Id", nameof(id));
        Require(featureId, "FeatureId", nameof(featureId));
        return new() { ConfigId = id, FeatureId = featureId };
    }

    static ConfigResponse Map(Wire.GetQueltoTuneConfigResp source) => new() { Id = source.ConfigId, Json = source.ConfigJson };
}
