/*
 * Sends the testers' changes to the server and returns the quest's data as they are afterwards.
 * The three calls take the same path: build and trace the request, await the answer, then let Map
 * check it and convert it. Only the request and answer types differ, as does the list of
 * survivors.
 */
using Stub = Norvek.Protobuf.LavaQuest.LavaQuestClient;

namespace Quelto.Norvek.LavaQuest.Internal.Grpc;

/// <inheritdoc cref="ILavaQuestDebugClient"/>
sealed class GrpcLavaQuestDebugClient : TracedLavaQuestClient, ILavaQuestDebugClient
{
    public async Task<LavaQuestData?> SetSurvivorsAsync(string containerId, List<int>? survivorsPerStep, CancellationToken cancellationToken = default)
    {
        // A null list and an empty one give the same message, for a repeated field has no null.
        Wire.LavaQuestSetSurvivorsDebugReq request = Traced(nameof(Stub.LavaQuestSetSurvivorsDebug),
            new Wire.LavaQuestSetSurvivorsDebugReq { ContainerId = containerId ?? "", NumSurvivorsPerStep = { survivorsPerStep ?? [] } });
        Wire.LavaQuestSetSurvivorsDebugResp answer = await Call(Rpc.LavaQuestSetSurvivorsDebugAsync, request, cancellationToken);
        return Map(answer.EpicFailure, answer.Data);
    }

    public async Task<LavaQuestData?> ResetRunAsync(string containerId, CancellationToken cancellationToken = default)
    {
        Wire.LavaQuestResetRunDebugReq request = Traced(nameof(Stub.LavaQuestResetRunDebug), new Wire.LavaQuestResetRunDebugReq { ContainerId = containerId ?? "" });
        Wire.LavaQuestResetRunDebugResp answer = await Call(Rpc.LavaQuestResetRunDebugAsync, request, cancellationToken);
        return Map(answer.EpicFailure, answer.Data);
    }

    public async Task<LavaQuestData?> ClearRunAsync(string containerId, CancellationToken cancellationToken = default)
    {
        Wire.LavaQuestClearRunDebugReq request = Traced(nameof(Stub.LavaQuestClearRunDebug), new Wire.LavaQuestClearRunDebugReq { ContainerId = containerId ?? "" });
        Wire.LavaQuestClearRunDebugResp answer = await Call(Rpc.LavaQuestClearRunDebugAsync, request, cancellationToken);
        return Map(answer.EpicFailure, answer.Data);
    }

    /// <summary>
    /// The flag comes first, so a failed request throws. Null from here means that the server
    /// accepted the request but its answer bore no data.
    /// </summary>
    static LavaQuestData? Map(bool epicFailure, Wire.LavaQuestData? data)
    {
        LavaQuestProtoMapper.ThrowIfEpicFailure(epicFailure);
        return LavaQuestProtoMapper.MapData(data);
    }
}
