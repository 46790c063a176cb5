/*
 * Sends a tester's changes to the backend, one call for each method. The arguments are checked
 * before the request is built, so bad input never reaches the backend. As the methods are async,
 * such an exception comes out of the returned task when it is awaited, not at the call itself.
 */
using Quelto.Norvek.Internal;
using Stub = Norvek.Protobuf.FeatureInstanceService.FeatureInstanceServiceClient;

namespace Quelto.Norvek.FeatureInstance.Internal.Grpc;

/// <inheritdoc cref="IFeatureInstanceDebugClient"/>
public sealed class GrpcFeatureInstanceDebugClient() : GrpcClient<Stub>(static channel => new(channel)), IFeatureInstanceDebugClient
{
    public async Task DebugEnd(string instanceId, CancellationToken cancellationToken = default)
    {
        RequireText(instanceId, nameof(instanceId));
        await Call(Rpc.FeatureInstanceDebugEndAsync, new Wire.FeatureInstanceDebugEndReq { InstanceId = instanceId }, cancellationToken);
    }

    /// <summary>
    /// Only the record itself must not be null; null texts in it become empty in the mapping. The
    /// result is built from the answer, not from the record that was passed in, and is null when
    /// the answer holds no configuration.
    /// </summary>
    public async Task<FeatureInstanceConfig?> UpsertConfig(FeatureInstanceConfig config, CancellationToken cancellationToken = default)
    {
        RequireValue(config, nameof(config));
        Wire.FeatureInstanceUpsertConfigReq request = new() { Config = FeatureInstanceMapper.MapConfig(config) };
        return FeatureInstanceMapper.MapConfig((await Call(Rpc.FeatureInstanceUpsertConfigAsync, request, cancellationToken)).Config);
    }

    public async Task DeleteConfig(string configId, CancellationToken cancellationToken = default)
    {
        RequireText(configId, nameof(configId));
        await Call(Rpc.FeatureInstanceDeleteConfigAsync, new Wire.FeatureInstanceDeleteConfigReq { ConfigId = configId }, cancellationToken);
    }

    public async Task DebugSetParent(IEnumerable<string> containerIds, string parentContainerId, CancellationToken cancellationToken = default)
    {
        RequireValue(containerIds, nameof(containerIds));
        RequireText(parentContainerId, nameof(parentContainerId));
        // The inner braces add the ids to the message's own repeated field, which can't be
        // assigned. An empty sequence passes the checks and sends no ids; a null id inside it
        // throws here.
        Wire.FeatureInstanceDebugSetParentReq request = new() { ParentContainerId = parentContainerId, ContainerIds = { containerIds } };
        await Call(Rpc.FeatureInstanceDebugSetParentAsync, request, cancellationToken);
    }

    /// <summary>
    /// Null, empty and blank text all end in the same ArgumentNullException.
    /// </summary>
    static void RequireText(string? value, string name)
    {
        if (string.IsNullOrWhiteSpace(value)) throw new ArgumentNullException(name, name + " cannot be null, empty, or whitespace");
    }

    static void RequireValue(object? value, string name)
    {
        if (value == null) throw new ArgumentNullException(name, name + " cannot be null");
    }
}
