using Quelto.Norvek.Internal;
using Stub = Norvek.Protobuf.DailyReward.DailyRewardClient;

namespace Quelto.Norvek.DailyRewards.Internal.Grpc;

/// <summary>Changes a player's daily rewards for testers, at a backend that runs for debugging.</summary>
public sealed class GrpcDailyRewardsDebugClient() : GrpcClient<Stub>(static channel => new(channel)), IDailyRewardsDebugClient
{
    public async Task<DailyRewardData?> ForceAdvanceAsync(string? containerId, int stepCount, CancellationToken cancellationToken = default)
    {
        Wire.DailyRewardForceAdvanceDebugReq request = new() { ContainerId = containerId ?? "", StepCount = stepCount };
        Wire.DailyRewardForceAdvanceDebugResp answer = await Call(Rpc.DailyRewardForceAdvanceDebugAsync, request, cancellationToken);
        DailyRewardProtoMapper.ThrowIfEpicFailure(answer.EpicFailure);
        return DailyRewardProtoMapper.MapData(answer.Data);
    }

    /// <summary>Resets the container and then asks what it holds, which the answer to the reset doesn't say.</summary>
    public async Task<DailyRewardData?> ResetContainerAsync(string? containerId, CancellationToken cancellationToken = default)
    {
        Wire.DailyRewardResetContainerDebugReq request = new() { ContainerId = containerId ?? "" };
        DailyRewardProtoMapper.ThrowIfEpicFailure((await Call(Rpc.DailyRewardResetContainerDebugAsync, request, cancellationToken)).EpicFailure);
        Wire.DailyRewardSyncResp answer = await Call(Rpc.DailyRewardSyncAsync, new Wire.DailyRewardSyncReq { ContainerId = containerId ?? "" }, cancellationToken);
        DailyRewardProtoMapper.ThrowIfEpicFailure(answer.EpicFailure);
        return DailyRewardProtoMapper.MapData(answer.Data);
    }

    public async Task<DailyRewardData?> SetStreakStatusAsync(
        string? containerId, DailyRewardStreakStatus status, CancellationToken cancellationToken = default)
    {
        Wire.DailyRewardSetStreakStatusDebugReq request = new()
        {
            ContainerId = containerId ?? "", Status = DailyRewardProtoMapper.ToProtoStreakStatusForDebugRequest(status),
        };
        Wire.DailyRewardSetStreakStatusDebugResp answer = await Call(Rpc.DailyRewardSetStreakStatusDebugAsync, request, cancellationToken);
        DailyRewardProtoMapper.ThrowIfEpicFailure(answer.EpicFailure);
        return DailyRewardProtoMapper.MapData(answer.Data);
    }
}
