/*
 * Sends testers' changes to the backend, one gRPC request for each kind of change. The methods
 * replace null ids and balances with empty values, await the inherited Call, and let
 * BattlePassProtoMapper throw on an epic failure or map the data that came back. Only the reset
 * needs two calls, because its own answer is checked for failure and nothing else. Nothing here
 * touches the data on this device: the caller gets the new state as the return value.
 */
using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.Internal;
using Stub = Norvek.Protobuf.BattlePass.BattlePassClient;

namespace Quelto.Norvek.BattlePass.Internal.Grpc;

/// <summary>Changes a player's battle pass for testers, at a backend that runs for debugging.</summary>
sealed class GrpcBattlePassDebugClient() : GrpcClient<Stub>(static channel => new(channel)), IBattlePassDebugClient
{
    public override void Initialize(INorvekServer server)
    {
        base.Initialize(server);
        BattlePassLogger.Service.Info("GrpcBattlePassDebugClient initialized");
    }

    /// <summary>Resets the battle pass and then asks what it holds, which the answer to the reset doesn't say.</summary>
    public async Task<BattlePassData?> ResetAsync(string? instanceId, CancellationToken cancellationToken = default)
    {
        // Throws on an epic failure before the sync below is sent, so a failed reset is never
        // taken for a successful one.
        BattlePassProtoMapper.ThrowIfEpicFailure(
            (await Call(Rpc.BattlePassResetDebugAsync, new Wire.BattlePassResetDebugReq { InstanceId = instanceId ?? "" }, cancellationToken)).EpicFailure);
        // Only the instance is filled in. Balance, claims and infinite claim count keep their
        // protobuf defaults, so this sync reports no progress from before the reset.
        Wire.BattlePassSyncResp answer = await Call(Rpc.BattlePassSyncAsync, new Wire.BattlePassSyncReq { InstanceId = instanceId ?? "" }, cancellationToken);
        return BattlePassProtoMapper.MapAnswer(answer.EpicFailure, answer.Data);
    }

    /// <summary>
    /// A null balance is sent as an empty map, the same as a balance without tokens.
    /// </summary>
    public async Task<BattlePassData?> SetTokensAsync(string? instanceId, Dictionary<string, int>? balance, CancellationToken cancellationToken = default)
    {
        Wire.BattlePassSetTokensDebugReq request = new() { InstanceId = instanceId ?? "", Balance = { balance ?? [] } };
        Wire.BattlePassSetTokensDebugResp answer = await Call(Rpc.BattlePassSetTokensDebugAsync, request, cancellationToken);
        return BattlePassProtoMapper.MapAnswer(answer.EpicFailure, answer.Data);
    }

    public async Task<BattlePassData?> SetMilestoneStatusAsync(
        string? instanceId, string? trackId, int milestoneNum, BattlePassMilestoneStatus status, CancellationToken cancellationToken = default)
    {
        // The request knows only claimed or not, so any status other than Claimed is sent as
        // false.
        Wire.BattlePassSetMilestoneStatusDebugReq request = new()
        {
            InstanceId = instanceId ?? "", TrackId = trackId ?? "", MilestoneNum = milestoneNum, Claimed = status == BattlePassMilestoneStatus.Claimed,
        };
        Wire.BattlePassSetMilestoneStatusDebugResp answer = await Call(Rpc.BattlePassSetMilestoneStatusDebugAsync, request, cancellationToken);
        return BattlePassProtoMapper.MapAnswer(answer.EpicFailure, answer.Data);
    }

    public async Task<BattlePassData?> SetTrackLockedAsync(string? instanceId, string? trackId, bool locked, CancellationToken cancellationToken = default)
    {
        Wire.BattlePassSetTrackLockedDebugReq request = new() { InstanceId = instanceId ?? "", TrackId = trackId ?? "", Locked = locked };
        Wire.BattlePassSetTrackLockedDebugResp answer = await Call(Rpc.BattlePassSetTrackLockedDebugAsync, request, cancellationToken);
        return BattlePassProtoMapper.MapAnswer(answer.EpicFailure, answer.Data);
    }

    /// <summary>
    /// The count is sent as it is given, with no check of its range here.
    /// </summary>
    public async Task<BattlePassData?> SetInfiniteClaimCountAsync(string? instanceId, int infiniteClaimCount, CancellationToken cancellationToken = default)
    {
        Wire.BattlePassSetInfiniteClaimCountDebugReq request = new() { InstanceId = instanceId ?? "", InfiniteClaimCount = infiniteClaimCount };
        Wire.BattlePassSetInfiniteClaimCountDebugResp answer = await Call(Rpc.BattlePassSetInfiniteClaimCountDebugAsync, request, cancellationToken);
        return BattlePassProtoMapper.MapAnswer(answer.EpicFailure, answer.Data);
    }
}
