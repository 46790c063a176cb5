/*
 * Carries the tournament's calls to the server over gRPC. Each method builds a request, awaits the
 * call and lets the mapper turn the answer into the program's own records. Except for the configs,
 * an answer is first checked for an epic failure, which becomes an exception, so callers see a
 * status only for requests that the server could handle.
 */
using Quelto.Norvek.Internal;
using Mapper = Quelto.Norvek.StreakTournament.Internal.Grpc.StreakTournamentProtoMapper;
using Stub = Norvek.Protobuf.StreakTournament.StreakTournamentClient;

namespace Quelto.Norvek.StreakTournament.Internal.Grpc;

/// <inheritdoc cref="IStreakTournamentClient"/>
sealed class GrpcStreakTournamentClient() : GrpcClient<Stub>(static channel => new(channel)), IStreakTournamentClient
{
    public async Task<Dictionary<string, StreakTournamentConfig>> GetConfigsAsync(string[]? containerIds, CancellationToken cancellationToken = default)
    {
        // Null and blank ids are left out: ["a", " "] asks for "a" alone. An array of nothing but
        // blanks gives the same empty list as null, and so asks for all.
        Wire.StreakTournamentGetConfigsReq request = new() { ContainerIds = { (containerIds ?? []).Where(static id => !string.IsNullOrWhiteSpace(id)) } };
        return Mapper.MapConfigs(await Call(Rpc.StreakTournamentGetConfigsAsync, request, cancellationToken));
    }

    public async Task<StreakTournamentInfo?> GetCurrentCycleAsync(string containerId, CancellationToken cancellationToken = default)
    {
        // A blank id throws before anything is sent. As the method is async, the caller gets the
        // exception on awaiting the task.
        Wire.StreakTournamentGetCurrentCycleReq request = new() { ContainerId = Required(containerId) };
        Wire.StreakTournamentGetCurrentCycleResp answer = await Call(Rpc.StreakTournamentGetCurrentCycleAsync, request, cancellationToken);
        // Checked before mapping, so that a failure isn't mistaken for a null cycle, which means
        // that none is on.
        Mapper.ThrowIfEpicFailure(answer.EpicFailure, nameof(GetCurrentCycleAsync), containerId);
        return Mapper.MapInfo(answer.CurrentCycleInfo);
    }

    public async Task<StreakTournamentSyncResult> SyncAsync(StreakTournamentSyncInput input, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(input);
        // ToSyncRequest checks the container id, so this method needs no check of its own.
        Wire.StreakTournamentSyncResp answer = await Call(Rpc.StreakTournamentSyncAsync, Mapper.ToSyncRequest(input), cancellationToken);
        Mapper.ThrowIfEpicFailure(answer.EpicFailure, nameof(SyncAsync), input.ContainerId);
        // Data stays null when the server sends none; the status has to be read on its own.
        return new() { Status = Mapper.MapSyncStatus(answer.Status), Data = Mapper.MapData(answer.Data) };
    }

    public async Task<StreakTournamentClaimLeaderboardRewardResult> ClaimLeaderboardRewardAsync(
        string containerId, int cycleId, CancellationToken cancellationToken = default)
    {
        // The cycle is named explicitly because the race whose reward is claimed is already over.
        Wire.StreakTournamentClaimLeaderboardRewardReq request = new() { ContainerId = Required(containerId), CycleId = cycleId };
        Wire.StreakTournamentClaimLeaderboardRewardResp answer = await Call(Rpc.StreakTournamentClaimLeaderboardRewardAsync, request, cancellationToken);
        Mapper.ThrowIfEpicFailure(answer.EpicFailure, nameof(ClaimLeaderboardRewardAsync), containerId);
        return new() { Status = Mapper.MapClaimLeaderboardRewardStatus(answer.Status), Data = Mapper.MapData(answer.Data) };
    }

    static string Required(string containerId) => StreakTournamentClientValidation.RequireContainerId(containerId, nameof(containerId));
}
