/*
 * Answers the game's calls about the caller's streak tournament, whose state LiveStates keeps for
 * each container. Syncs, claims and most debug calls pass a small action to Change, which loads
 * the state, applies the action to the present race, moves on to the next race if that one is
 * done, stores the result and builds the full answer. Which reports count is decided in the race's
 * Merge, and when a race is replaced in the state's RaceAt. Bots are not stored but worked out
 * anew for each answer.
 */
using Grpc.Core;
using LocalServer.Calls;
using LocalServer.Players;
using ClaimStatus = Norvek.Protobuf.StreakRaceClaimLeaderboardRewardStatus;
using RaceStatus = Norvek.Protobuf.StreakTournamentRaceStatus;

namespace LocalServer.LiveOps.StreakTournament;

/// <summary>
/// The streak tournament: for three days the player collects points by playing, more with each win in a row, and races bots for the best place. Races are run
/// on the device, which reports them. One that is over comes back until its reward is claimed, whatever the game asks for: so none is lost. For a container
/// without a tournament an answer has no data but the flag EpicFailure.
/// </summary>
sealed class StreakTournamentService(Call call) : Wire.StreakTournament.StreakTournamentBase
{
    public override Task<Wire.StreakTournamentGetConfigsResp> StreakTournamentGetConfigs(Wire.StreakTournamentGetConfigsReq request, ServerCallContext context)
    {
        Wire.StreakTournamentGetConfigsResp response = new();
        // Without named containers all of the tournament's are listed; a named one that isn't the
        // tournament's is missing from the answer.
        foreach (string container in Schedule.Choose(call, Features.StreakTournament, request.ContainerIds))
            response.Configs[container] = new() { CycleDurationSecs = StreakTournamentRace.CycleDuration };
        return Task.FromResult(response);
    }

    /// <summary>
    /// Reads without storing: a look at the cycle neither enters the player into a race nor raises
    /// his participation count, as RaceAt would.
    /// </summary>
    public override Task<Wire.StreakTournamentGetCurrentCycleResp> StreakTournamentGetCurrentCycle(
        Wire.StreakTournamentGetCurrentCycleReq request, ServerCallContext context)
    {
        bool isKnown = Schedule.Has(call, Features.StreakTournament, request.ContainerId);
        StreakTournamentRace? race = LiveStates.Find<StreakTournamentState>(call, request.ContainerId)?.Race;
        // A missing race makes the comparison null == false, which is false, so it is treated like
        // one that is over: the answer then describes the cycle on the clock, with a race that is
        // never kept.
        StreakTournamentRace present = race?.IsOver(call.Now) == false ? race : new() { CycleId = StreakTournamentRace.CycleAt(call.Now) };
        return Task.FromResult(new Wire.StreakTournamentGetCurrentCycleResp { EpicFailure = !isKnown, CurrentCycleInfo = isKnown ? ShowCycle(present) : null });
    }

    public override Task<Wire.StreakTournamentSyncResp> StreakTournamentSync(Wire.StreakTournamentSyncReq request, ServerCallContext context)
    {
        // Merge ignores a report for another cycle, but the answer still carries the stored race,
        // from which the device learns the present one.
        Wire.StreakTournamentData? data = Change(request.ContainerId, race => race.Merge(request));
        return Task.FromResult(new Wire.StreakTournamentSyncResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.StreakTournamentClaimLeaderboardRewardResp> StreakTournamentClaimLeaderboardReward(
        Wire.StreakTournamentClaimLeaderboardRewardReq request, ServerCallContext context)
    {
        // Keeps its default when the container has no tournament, since Change then doesn't run
        // the action.
        ClaimStatus status = default;
        Wire.StreakTournamentData? data = Change(request.ContainerId, race =>
        {
            // A lower cycle counts as claimed because a finished race gives way to the next only
            // after its claim. With race 10 over and unclaimed, a request for 9 gets
            // AlreadyClaimed, 11 gets NotFinished and 10 gets Ok.
            status = request.CycleId < race.CycleId || race.IsClaimed ? ClaimStatus.StreakTournamentClaimLeaderboardRewardAlreadyClaimed
                : request.CycleId > race.CycleId || !race.IsOver(call.Now) ? ClaimStatus.StreakTournamentClaimLeaderboardRewardNotFinished
                : ClaimStatus.StreakTournamentClaimLeaderboardRewardOk;
            // This makes Change begin the next race, so the status speaks of the old race and the
            // data of the new one. A repeated request then names a lower cycle and gets
            // AlreadyClaimed.
            if (status == ClaimStatus.StreakTournamentClaimLeaderboardRewardOk) race.IsClaimed = true;
        });
        return Task.FromResult(new Wire.StreakTournamentClaimLeaderboardRewardResp { EpicFailure = data == null, Status = status, Data = data });
    }

    public override Task<Wire.StreakTournamentResetDebugResp> StreakTournamentResetDebug(Wire.StreakTournamentResetDebugReq request, ServerCallContext context)
    {
        // Drops the participation count along with the race; the next call that goes through
        // Change starts again with a count of 1.
        LiveStates.Forget(call, request.ContainerId);
        return Task.FromResult(new Wire.StreakTournamentResetDebugResp { EpicFailure = !Schedule.Has(call, Features.StreakTournament, request.ContainerId) });
    }

    public override Task<Wire.StreakTournamentSetProgressDebugResp> StreakTournamentSetProgressDebug(
        Wire.StreakTournamentSetProgressDebugReq request, ServerCallContext context)
    {
        // Goes past Merge, so points can fall here. A later report with at least as many points
        // replaces them again.
        Wire.StreakTournamentData? data = Change(request.ContainerId, race => race.Progress = request.Progress);
        return Task.FromResult(new Wire.StreakTournamentSetProgressDebugResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.StreakTournamentSetMultiplierStepDebugResp> StreakTournamentSetMultiplierStepDebug(
        Wire.StreakTournamentSetMultiplierStepDebugReq request, ServerCallContext context)
    {
        Wire.StreakTournamentData? data = Change(request.ContainerId, race => race.MultiplierStep = request.MultiplierStep);
        return Task.FromResult(new Wire.StreakTournamentSetMultiplierStepDebugResp { EpicFailure = data == null, Data = data });
    }

    /// <summary>Milestones are claimed in their order: those before it count as claimed, those behind it don't.</summary>
    public override Task<Wire.StreakTournamentSetMilestoneClaimedDebugResp> StreakTournamentSetMilestoneClaimedDebug(
        Wire.StreakTournamentSetMilestoneClaimedDebugReq request, ServerCallContext context)
    {
        // Claiming milestone 3 stores 3 and taking it back stores 2; the lower bound keeps the
        // result from going below 0.
        Wire.StreakTournamentData? data = Change(
            request.ContainerId, race => race.LastClaimedMilestone = request.Claimed ? request.MilestoneNum : Math.Max(0, request.MilestoneNum - 1));
        return Task.FromResult(new Wire.StreakTournamentSetMilestoneClaimedDebugResp { EpicFailure = data == null, Data = data });
    }

    /// <summary>There is one reward for each race, whatever the rank.</summary>
    public override Task<Wire.StreakTournamentSetLeaderboardClaimedDebugResp> StreakTournamentSetLeaderboardClaimedDebug(
        Wire.StreakTournamentSetLeaderboardClaimedDebugReq request, ServerCallContext context)
    {
        // Set on a finished race, this starts the next one at once. Set on a running race, it
        // stays until the end, and the next race then follows without a claim.
        Wire.StreakTournamentData? data = Change(request.ContainerId, race => race.IsClaimed = request.Claimed);
        return Task.FromResult(new Wire.StreakTournamentSetLeaderboardClaimedDebugResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.StreakTournamentSetBotScoresDebugResp> StreakTournamentSetBotScoresDebug(
        Wire.StreakTournamentSetBotScoresDebugReq request, ServerCallContext context)
    {
        // Replaces all earlier overrides, so an empty map gives the bots their computed points
        // back. Keys are bot ids such as "bot-3"; others have no effect.
        Wire.StreakTournamentData? data = Change(request.ContainerId, race => race.BotScores = new(request.OverridesByParticipantId));
        return Task.FromResult(new Wire.StreakTournamentSetBotScoresDebugResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.StreakTournamentForceFinishDebugResp> StreakTournamentForceFinishDebug(
        Wire.StreakTournamentForceFinishDebugReq request, ServerCallContext context)
    {
        // The bots jump to their final points, and the race stays until its reward is claimed.
        Wire.StreakTournamentData? data = Change(request.ContainerId, static race => race.IsStopped = true);
        return Task.FromResult(new Wire.StreakTournamentForceFinishDebugResp { EpicFailure = data == null, Data = data });
    }

    /// <summary>Null for a container without a tournament. When the change ends the race, the answer has the next one.</summary>
    Wire.StreakTournamentData? Change(string container, Action<StreakTournamentRace> change)
    {
        if (!Schedule.Has(call, Features.StreakTournament, container)) return null;
        StreakTournamentState tournament = LiveStates.Find<StreakTournamentState>(call, container) ?? new();
        // RaceAt may create the race that the action gets, so a player's first call here already
        // counts as a participation.
        change(tournament.RaceAt(call.Now));
        // Asked again because the action may have claimed a finished race; the old one would
        // otherwise be shown once more.
        StreakTournamentRace race = tournament.RaceAt(call.Now);
        // Must follow both calls of RaceAt, which change the race and the count themselves.
        LiveStates.Keep(call, container, tournament);
        // A race that is both over and claimed has been replaced by now, so the status Finished
        // means that a reward is waiting.
        return new()
        {
            CurrentCycleInfo = ShowCycle(race),
            Status = race.IsOver(call.Now) ? RaceStatus.StreakTournamentRaceFinished : RaceStatus.StreakTournamentRaceRunning,
            Race = Show(race, container),
            CycleParticipationCount = tournament.Participations,
        };
    }

    /// <summary>
    /// Times go out relative to the server's clock. For cycle 3, which starts at 777,600 and ends
    /// at 1,036,800, a call at 1,000,000 gives 222,400 and -36,800.
    /// </summary>
    Wire.StreakTournamentInfo ShowCycle(StreakTournamentRace race) => new() { CycleId = race.CycleId, Timing = Schedule.Timing(call, race.Starts, race.Ends) };

    Wire.StreakTournamentRaceData Show(StreakTournamentRace race, string container)
    {
        Wire.StreakTournamentRaceData data = new()
        {
            CycleId = race.CycleId,
            Progress = race.Progress,
            CurrentMultiplierStep = race.MultiplierStep,
            LastClaimedMilestoneNum = race.LastClaimedMilestone,
        };
        StreakTournamentOffer.AddTo(data);
        // The caller must have a player record by now, as his name and avatar go into the ranking.
        Player player = Player.Find(call, call.User)!;
        Wire.PlayerData self = new()
        {
            UserId = player.Id, DisplayName = player.Name, AvatarId = player.AvatarId, AvatarUrl = player.AvatarUrl, Points = race.Progress,
        };
        // The text of container and user seeds the bots: another format would swap them in the
        // middle of a race. The sort is stable and the player comes first, so he wins ties: with
        // 500 points against bots at 700 and 500 he is second.
        data.Leaderboard.Add(StreakTournamentBots.In(race, $"{container}/{call.User}", call.Now).Prepend(self).OrderByDescending(static one => one.Points));
        // Places can be given only after sorting; they run from 1 to 20, for the player and 19
        // bots.
        foreach ((int index, Wire.PlayerData participant) in data.Leaderboard.Index()) participant.PositionInRanking = index + 1;
        return data;
    }
}
