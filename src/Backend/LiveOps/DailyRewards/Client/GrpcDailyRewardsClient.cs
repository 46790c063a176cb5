using Quelto.Norvek.DailyRewards.Diagnostics;
using Quelto.Norvek.Internal;
using Stub = Norvek.Protobuf.DailyReward.DailyRewardClient;

namespace Quelto.Norvek.DailyRewards.Internal.Grpc;

/// <summary>Asks the backend for the player's daily rewards, and claims them there.</summary>
public sealed class GrpcDailyRewardsClient() : GrpcClient<Stub>(static channel => new(channel)), IDailyRewardsClient
{
    public async Task<DailyRewardConfig?> GetConfigsAsync(string? containerId, CancellationToken cancellationToken = default)
    {
        Wire.DailyRewardGetConfigsReq request = new();
        if (!string.IsNullOrEmpty(containerId)) request.ContainerIds.Add(containerId);
        Wire.DailyRewardGetConfigsResp answer = await Call(Rpc.DailyRewardGetConfigsAsync, request, cancellationToken);
        if (answer.Configs.Count > 1)
        {
            DailyRewardsLogger.Service.Warn(
                $"GetConfigsAsync received {answer.Configs.Count} configs but only the first is used. Use per-container calls if you need all configs.");
        }
        return answer.Configs.Count == 0 ? new() : DailyRewardProtoMapper.MapConfig(answer.Configs.Values.First());
    }

    public async Task<DailyRewardData?> SyncAsync(string containerId, CancellationToken cancellationToken = default)
    {
        Wire.DailyRewardSyncResp answer = await Call(Rpc.DailyRewardSyncAsync, new Wire.DailyRewardSyncReq { ContainerId = containerId }, cancellationToken);
        DailyRewardProtoMapper.ThrowIfEpicFailure(answer.EpicFailure);
        return DailyRewardProtoMapper.MapData(answer.Data);
    }

    public async Task<DailyRewardClaimResult> ClaimAsync(string trackId, int stepNum, string containerId, CancellationToken cancellationToken = default)
    {
        Wire.DailyRewardClaimReq request = new() { ContainerId = containerId, TrackId = trackId, StepNum = stepNum };
        Wire.DailyRewardClaimResp answer = await Call(Rpc.DailyRewardClaimAsync, request, cancellationToken);
        DailyRewardProtoMapper.ThrowIfEpicFailure(answer.EpicFailure);
        return new() { Success = answer.Data?.Success == true, Data = DailyRewardProtoMapper.MapData(answer.Data?.Data) };
    }

    public async Task<DailyRewardClaimAllPendingRewardsResult> ClaimAllPendingRewardsAsync(string? containerId, CancellationToken cancellationToken = default)
    {
        Wire.DailyRewardClaimAllPendingRewardsReq request = new() { ContainerId = containerId ?? "" };
        Wire.DailyRewardClaimAllPendingRewardsResp answer = await Call(Rpc.DailyRewardClaimAllPendingRewardsAsync, request, cancellationToken);
        DailyRewardProtoMapper.ThrowIfEpicFailure(answer.EpicFailure);
        return new() { Rewards = new(answer.Data?.Rewards ?? []), Data = DailyRewardProtoMapper.MapData(answer.Data?.Data) };
    }

    public async Task<DailyRewardForfeitResult> ForfeitAsync(string containerId, CancellationToken cancellationToken = default)
    {
        Wire.DailyRewardForfeitResp answer = await Call(Rpc.DailyRewardForfeitAsync, new Wire.DailyRewardForfeitReq { ContainerId = containerId }, cancellationToken);
        DailyRewardProtoMapper.ThrowIfEpicFailure(answer.EpicFailure);
        return new() { Success = answer.Data?.Success == true, Data = DailyRewardProtoMapper.MapData(answer.Data?.Data) };
    }

    public async Task<DailyRewardResurrectResult> ResurrectAsync(string containerId, CancellationToken cancellationToken = default)
    {
        Wire.DailyRewardResurrectReq request = new() { ContainerId = containerId };
        Wire.DailyRewardResurrectResp answer = await Call(Rpc.DailyRewardResurrectAsync, request, cancellationToken);
        DailyRewardProtoMapper.ThrowIfEpicFailure(answer.EpicFailure);
        return new() { Success = answer.Data?.Success == true, Data = DailyRewardProtoMapper.MapData(answer.Data?.Data) };
    }
}
