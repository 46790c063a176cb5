/*
 * Sends the player's battle pass calls over gRPC. Each method fills a request, awaits the
 * inherited Call, and leaves the answer to BattlePassProtoMapper, which turns it into the game's
 * records. For a sync or an unlock, an epic failure becomes an InvalidOperationException, and an
 * answer without data becomes null. Missing ids, balances and lists are replaced by empty ones,
 * since protobuf messages don't accept null.
 */
using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.Internal;
using Stub = Norvek.Protobuf.BattlePass.BattlePassClient;

namespace Quelto.Norvek.BattlePass.Internal.Grpc;

/// <summary>Asks the backend for the player's battle pass, reports his claims there, and opens the tracks that he has paid for.</summary>
sealed class GrpcBattlePassClient() : GrpcClient<Stub>(static channel => new(channel)), IBattlePassClient
{
    public override void Initialize(INorvekServer server)
    {
        base.Initialize(server);
        BattlePassLogger.Service.Info("GrpcBattlePassClient initialized");
    }

    public async Task<Dictionary<string, BattlePassConfig>> GetConfigsAsync(string[]? instanceIds, CancellationToken cancellationToken = default) =>
        BattlePassProtoMapper.MapConfigs(await Call(
            Rpc.BattlePassGetConfigsAsync, new Wire.BattlePassGetConfigsReq { InstanceIds = { instanceIds ?? [] } }, cancellationToken));

    /// <summary>
    /// A null balance or claim list goes out just like an empty one, so the backend can't tell "not
    /// given" from "none".
    /// </summary>
    public async Task<BattlePassData?> SyncAsync(
        string? instanceId, Dictionary<string, int>? balance, IReadOnlyList<BattlePassClaimedMilestoneRef>? claimedMilestones, int infiniteClaimCount,
        CancellationToken cancellationToken = default)
    {
        Wire.BattlePassSyncReq request = new() { InstanceId = instanceId ?? "", Balance = { balance ?? [] }, InfiniteClaimCount = infiniteClaimCount };
        // Each claim becomes a message of its own: milestone 3 of a track is sent as that track's
        // id with the number 3.
        foreach (BattlePassClaimedMilestoneRef claim in claimedMilestones ?? [])
            request.ClaimedMilestones.Add(new Wire.BattlePassClaimedMilestone { TrackId = claim.TrackId ?? "", MilestoneNum = claim.MilestoneNum });
        Wire.BattlePassSyncResp answer = await Call(Rpc.BattlePassSyncAsync, request, cancellationToken);
        return BattlePassProtoMapper.MapAnswer(answer.EpicFailure, answer.Data);
    }

    /// <summary>
    /// Null means only that the answer held no data; a refused unlock shows as an exception.
    /// </summary>
    public async Task<BattlePassData?> UnlockTrackAsync(string? instanceId, string? trackId, CancellationToken cancellationToken = default)
    {
        Wire.BattlePassUnlockTrackReq request = new() { InstanceId = instanceId ?? "", TrackId = trackId ?? "" };
        Wire.BattlePassUnlockTrackResp answer = await Call(Rpc.BattlePassUnlockTrackAsync, request, cancellationToken);
        return BattlePassProtoMapper.MapAnswer(answer.EpicFailure, answer.Data);
    }
}
