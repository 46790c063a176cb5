/*
 * Sends the testers' calls that change a player's tournament on the server. The methods follow one
 * path: check the container id, build the request, await the answer, then throw on an epic failure
 * or return the tournament's data as the server now reports it. Nothing is changed locally, so a
 * caller that shows the tournament has to take over the returned data. Only the reset returns
 * none.
 */
using Quelto.Norvek.Internal;
using Mapper = Quelto.Norvek.StreakTournament.Internal.Grpc.StreakTournamentProtoMapper;
using Stub = Norvek.Protobuf.StreakTournament.StreakTournamentClient;

namespace Quelto.Norvek.StreakTournament.Internal.Grpc;

/// <inheritdoc cref="IStreakTournamentDebugClient"/>
sealed class GrpcStreakTournamentDebugClient() : GrpcClient<Stub>(static channel => new(channel)), IStreakTournamentDebugClient
{
    /// <summary>
    /// The answer is used only for its failure flag; whoever needs the state after the reset has to
    /// fetch it.
    /// </summary>
    public async Task ResetAsync(string containerId, CancellationToken cancellationToken = default)
    {
        Wire.StreakTournamentResetDebugReq request = new() { ContainerId = Required(containerId) };
        Mapper.ThrowIfEpicFailure((await Call(Rpc.StreakTournamentResetDebugAsync, request, cancellationToken)).EpicFailure, nameof(ResetAsync), containerId);
    }

    /// <summary>
    /// The points go out as given, with no range checked here. The returned data, not the argument,
    /// tells what the server made of them.
    /// </summary>
    public async Task<StreakTournamentData?> SetProgressAsync(string containerId, int progress, CancellationToken cancellationToken = default)
    {
        Wire.StreakTournamentSetProgressDebugReq request = new() { ContainerId = Required(containerId), Progress = progress };
        Wire.StreakTournamentSetProgressDebugResp answer = await Call(Rpc.StreakTournamentSetProgressDebugAsync, request, cancellationToken);
        return Map(answer.EpicFailure, answer.Data, nameof(SetProgressAsync), containerId);
    }

    /// <summary>
    /// The argument is a step and not the multiplier itself: the standing for analytics looks up
    /// the value by this step and reports the step as the streak's length.
    /// </summary>
    public async Task<StreakTournamentData?> SetMultiplierStepAsync(string containerId, int multiplierStep, CancellationToken cancellationToken = default)
    {
        Wire.StreakTournamentSetMultiplierStepDebugReq request = new() { ContainerId = Required(containerId), MultiplierStep = multiplierStep };
        Wire.StreakTournamentSetMultiplierStepDebugResp answer = await Call(Rpc.StreakTournamentSetMultiplierStepDebugAsync, request, cancellationToken);
        return Map(answer.EpicFailure, answer.Data, nameof(SetMultiplierStepAsync), containerId);
    }

    /// <summary>
    /// Works in both directions: false takes a claim back. The milestone is named by its
    /// MilestoneNum, not by its index in the list.
    /// </summary>
    public async Task<StreakTournamentData?> SetMilestoneClaimedAsync(
        string containerId, int milestoneNum, bool claimed, CancellationToken cancellationToken = default)
    {
        Wire.StreakTournamentSetMilestoneClaimedDebugReq request = new() { ContainerId = Required(containerId), MilestoneNum = milestoneNum, Claimed = claimed };
        Wire.StreakTournamentSetMilestoneClaimedDebugResp answer = await Call(Rpc.StreakTournamentSetMilestoneClaimedDebugAsync, request, cancellationToken);
        return Map(answer.EpicFailure, answer.Data, nameof(SetMilestoneClaimedAsync), containerId);
    }

    /// <summary>
    /// Like the milestone's claim, but for the reward of a rank in the final ranking; false takes
    /// it back.
    /// </summary>
    public async Task<StreakTournamentData?> SetLeaderboardClaimedAsync(
        string containerId, int rank, bool claimed, CancellationToken cancellationToken = default)
    {
        Wire.StreakTournamentSetLeaderboardClaimedDebugReq request = new() { ContainerId = Required(containerId), Rank = rank, Claimed = claimed };
        Wire.StreakTournamentSetLeaderboardClaimedDebugResp answer = await Call(Rpc.StreakTournamentSetLeaderboardClaimedDebugAsync, request, cancellationToken);
        return Map(answer.EpicFailure, answer.Data, nameof(SetLeaderboardClaimedAsync), containerId);
    }

    /// <summary>
    /// The keys are participants' ids and the values their points. Participants who aren't in the
    /// dictionary aren't mentioned in the request.
    /// </summary>
    public async Task<StreakTournamentData?> SetBotScoresAsync(
        string containerId, IReadOnlyDictionary<string, int> overridesByParticipantId, CancellationToken cancellationToken = default)
    {
        Wire.StreakTournamentSetBotScoresDebugReq request = new() { ContainerId = Required(containerId) };
        ArgumentNullException.ThrowIfNull(overridesByParticipantId);
        // The message's map belongs to the message and can't be replaced, so it is filled entry by
        // entry. An empty dictionary is allowed and sends no overrides.
        foreach ((string participant, int points) in overridesByParticipantId) request.OverridesByParticipantId[participant] = points;
        Wire.StreakTournamentSetBotScoresDebugResp answer = await Call(Rpc.StreakTournamentSetBotScoresDebugAsync, request, cancellationToken);
        return Map(answer.EpicFailure, answer.Data, nameof(SetBotScoresAsync), containerId);
    }

    /// <summary>
    /// The result carries the status and ranking that the server reports after the finish, so no
    /// further sync is needed to read them.
    /// </summary>
    public async Task<StreakTournamentData?> ForceFinishAsync(string containerId, CancellationToken cancellationToken = default)
    {
        Wire.StreakTournamentForceFinishDebugReq request = new() { ContainerId = Required(containerId) };
        Wire.StreakTournamentForceFinishDebugResp answer = await Call(Rpc.StreakTournamentForceFinishDebugAsync, request, cancellationToken);
        return Map(answer.EpicFailure, answer.Data, nameof(ForceFinishAsync), containerId);
    }

    /// <summary>
    /// Within this method nameof gives "containerId", which is also the parameter's name in the
    /// public methods, so the exception names the right argument.
    /// </summary>
    static string Required(string containerId) => StreakTournamentClientValidation.RequireContainerId(containerId, nameof(containerId));

    /// <summary>
    /// Takes the flag and the data apart because each answer is a message type of its own. The
    /// failure is checked first; otherwise a refused call without data would look like a successful
    /// one that returned null.
    /// </summary>
    static StreakTournamentData? Map(bool epicFailure, Wire.StreakTournamentData? data, string operation, string containerId)
    {
        Mapper.ThrowIfEpicFailure(epicFailure, operation, containerId);
        return Mapper.MapData(data);
    }
}
