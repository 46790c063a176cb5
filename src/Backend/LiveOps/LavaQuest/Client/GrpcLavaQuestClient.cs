/*
 * Sends the quest's requests for configurations, synchronisation and a start over gRPC. Each
 * method builds its message, passes it through Traced, awaits Call and lets LavaQuestProtoMapper
 * turn the answer into records. The base class sets up the stub and the trace for the debug client
 * too.
 */
using Google.Protobuf;
using Quelto.Norvek.Internal;
using Quelto.Norvek.LavaQuest.Diagnostics;
using Stub = Norvek.Protobuf.LavaQuest.LavaQuestClient;

namespace Quelto.Norvek.LavaQuest.Internal.Grpc;

/// <summary>Traces each request before it leaves.</summary>
abstract class TracedLavaQuestClient() : GrpcClient<Stub>(static channel => new(channel))
{
    public override void Initialize(INorvekServer server)
    {
        base.Initialize(server);
        LavaQuestLogger.Service.Info(GetType().Name + " initialized");
    }

    /// <summary>
    /// Gives back the very object it was given. The trace formats it on another thread while the
    /// call is under way, so a message mustn't be changed once it has been through here.
    /// </summary>
    protected static T Traced<T>(string rpcName, T request) where T : IMessage
    {
        LavaQuestRpcOutgoingTrace.LogOutgoingRpc(rpcName, request);
        return request;
    }
}

/// <inheritdoc cref="ILavaQuestClient"/>
sealed class GrpcLavaQuestClient : TracedLavaQuestClient, ILavaQuestClient
{
    public async Task<Dictionary<string, LavaQuestConfig>> GetConfigsAsync(string[]? containerIds, CancellationToken cancellationToken = default)
    {
        // A repeated field can't take null, so null becomes an empty list: on the wire it is the
        // same as an empty array.
        Wire.LavaQuestGetConfigsReq request = Traced(nameof(Stub.LavaQuestGetConfigs), new Wire.LavaQuestGetConfigsReq { ContainerIds = { containerIds ?? [] } });
        return LavaQuestProtoMapper.MapConfigs(await Call(Rpc.LavaQuestGetConfigsAsync, request, cancellationToken));
    }

    public async Task<LavaQuestSyncResult> SyncAsync(
        string containerId, LavaQuestLocalRunSnapshot? localRunSnapshot, CancellationToken cancellationToken = default)
    {
        // Protobuf's string fields throw on null, hence the empty text. Without a snapshot State
        // stays unset.
        Wire.LavaQuestSyncReq request = Traced(nameof(Stub.LavaQuestSync),
            new Wire.LavaQuestSyncReq { ContainerId = containerId ?? "", State = LavaQuestProtoMapper.ToProtoSyncSnapshot(localRunSnapshot) });
        Wire.LavaQuestSyncResp answer = await Call(Rpc.LavaQuestSyncAsync, request, cancellationToken);
        // MapSyncResult doesn't look at this flag, so it has to be checked before the mapping.
        // MapStartResult checks it by itself.
        LavaQuestProtoMapper.ThrowIfEpicFailure(answer.EpicFailure);
        return LavaQuestProtoMapper.MapSyncResult(answer);
    }

    public async Task<LavaQuestStartResult> StartAsync(string containerId, CancellationToken cancellationToken = default)
    {
        Wire.LavaQuestStartReq request = Traced(nameof(Stub.LavaQuestStart), new Wire.LavaQuestStartReq { ContainerId = containerId ?? "" });
        return LavaQuestProtoMapper.MapStartResult(await Call(Rpc.LavaQuestStartAsync, request, cancellationToken));
    }
}
