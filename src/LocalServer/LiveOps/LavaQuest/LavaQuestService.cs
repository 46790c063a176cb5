using Grpc.Core;
using LocalServer.Calls;
using Status = Norvek.Protobuf.LavaQuestRunStatus;

namespace LocalServer.LiveOps.LavaQuest;

/// <summary>
/// The lava quest: in one run the player has to win some levels in a row, beside a crowd of which fewer and fewer are left, for a prize at the end. Runs
/// begin here and are played on the device, which reports them. For a container without a quest an answer has no data but the flag EpicFailure.
/// </summary>
sealed class LavaQuestService(Call call) : Wire.LavaQuest.LavaQuestBase
{
    static readonly Dictionary<string, int> Prize = new() { [Rewards.Gems] = 80, [Rewards.RandomGem] = 1 };

    public override Task<Wire.LavaQuestGetConfigsResp> LavaQuestGetConfigs(Wire.LavaQuestGetConfigsReq request, ServerCallContext context)
    {
        Wire.LavaQuestGetConfigsResp response = new();
        foreach (string container in Schedule.Choose(call, Features.LavaQuest, request.ContainerIds))
            response.Configs[container] = new() { CycleDurationSecs = LavaQuestRun.CycleDuration };
        return Task.FromResult(response);
    }

    public override Task<Wire.LavaQuestStartResp> LavaQuestStart(Wire.LavaQuestStartReq request, ServerCallContext context)
    {
        Wire.LavaQuestStartStatus status = default;
        Wire.LavaQuestData? data = Change(request.ContainerId, quest =>
        {
            status = CheckStart(quest.Run);
            if (status == Wire.LavaQuestStartStatus.LavaQuestStartOk) quest.Start(call.Now);
        });
        return Task.FromResult(new Wire.LavaQuestStartResp { EpicFailure = data == null, Status = status, Data = data });
    }

    /// <summary>Whether the next run may begin, or what the last one has in its way.</summary>
    Wire.LavaQuestStartStatus CheckStart(LavaQuestRun? run) => run?.Status switch
    {
        Status.LavaQuestRunStateWon => Wire.LavaQuestStartStatus.LavaQuestStartBlockedUnclaimedPrize,
        Status.LavaQuestRunStateLost when run.IsCoolingDown(call.Now) => Wire.LavaQuestStartStatus.LavaQuestStartBlockedCooldown,
        Status.LavaQuestRunStateRunning => Wire.LavaQuestStartStatus.LavaQuestStartBlockedRequiresSync,
        Status.LavaQuestRunStateClaimed when LavaQuestRun.CycleAt(run.StartedAt) == LavaQuestRun.CycleAt(call.Now) =>
            Wire.LavaQuestStartStatus.LavaQuestStartBlockedAlreadyClaimed,
        _ => Wire.LavaQuestStartStatus.LavaQuestStartOk,
    };

    public override Task<Wire.LavaQuestSyncResp> LavaQuestSync(Wire.LavaQuestSyncReq request, ServerCallContext context)
    {
        Wire.LavaQuestSyncStatus status = default;
        Wire.LavaQuestData? data = Change(request.ContainerId, quest =>
        {
            if (request.State != null && request.State.RunId != quest.Run?.Id) status = Wire.LavaQuestSyncStatus.LavaQuestSyncStaleRunId;
            else if (request.State != null) quest.Run!.Merge(request.State, call.Now);
            if (quest.Run?.IsOver(call.Now) != true) return;
            if (request.State != null && quest.Run.Status != Status.LavaQuestRunStateClaimed) status = Wire.LavaQuestSyncStatus.LavaQuestSyncStaleCycle;
            // A new cycle allows a new run. The game takes a claimed run for one of the present cycle, so with this one it would wait for that to end, too.
            quest.Run = null;
        });
        return Task.FromResult(new Wire.LavaQuestSyncResp { EpicFailure = data == null, Status = status, Data = data });
    }

    public override Task<Wire.LavaQuestSetSurvivorsDebugResp> LavaQuestSetSurvivorsDebug(
        Wire.LavaQuestSetSurvivorsDebugReq request, ServerCallContext context)
    {
        Wire.LavaQuestData? data = Change(request.ContainerId, quest => quest.Run?.Survivors = [.. request.NumSurvivorsPerStep]);
        return Task.FromResult(new Wire.LavaQuestSetSurvivorsDebugResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.LavaQuestClearRunDebugResp> LavaQuestClearRunDebug(Wire.LavaQuestClearRunDebugReq request, ServerCallContext context)
    {
        Wire.LavaQuestData? data = Change(request.ContainerId, static quest => quest.Run = null);
        return Task.FromResult(new Wire.LavaQuestClearRunDebugResp { EpicFailure = data == null, Data = data });
    }

    /// <summary>The run begins again, as a new one: what another device reports of the old one no longer counts.</summary>
    public override Task<Wire.LavaQuestResetRunDebugResp> LavaQuestResetRunDebug(Wire.LavaQuestResetRunDebugReq request, ServerCallContext context)
    {
        Wire.LavaQuestData? data = Change(request.ContainerId, quest =>
        {
            if (quest.Run != null) quest.Start(call.Now);
        });
        return Task.FromResult(new Wire.LavaQuestResetRunDebugResp { EpicFailure = data == null, Data = data });
    }

    /// <summary>Null for a container without a quest.</summary>
    Wire.LavaQuestData? Change(string container, Action<LavaQuestState> change)
    {
        if (!Schedule.Has(call, Features.LavaQuest, container)) return null;
        LavaQuestState quest = LiveStates.Find<LavaQuestState>(call, container) ?? new();
        change(quest);
        LiveStates.Keep(call, container, quest);
        return Show(quest);
    }

    Wire.LavaQuestData Show(LavaQuestState quest)
    {
        long cycle = LavaQuestRun.CycleAt(call.Now) * LavaQuestRun.CycleDuration;
        Wire.LavaQuestData data = new()
        {
            StartedCount = quest.StartedCount,
            Info = new()
            {
                CurrentCycleTiming = Schedule.Timing(call, cycle, cycle + LavaQuestRun.CycleDuration),
                TotalLevels = LavaQuestRun.Levels,
                TotalParticipants = LavaQuestRun.Participants,
                Prize = { Prize },
                ResurrectSettings = new() { MaxResurrect = LavaQuestRun.MaxResurrections },
                FailureConfig = new() { FailureCooldownSeconds = LavaQuestRun.Cooldown },
            },
        };
        if (quest.Run is not { } run) return data;
        data.State = run.Status;
        data.Run = new() { RunId = run.Id, CurrentStep = run.Step, Prize = { Prize }, SurvivorsPerStep = { run.Survivors }, ResurrectCount = run.Resurrections };
        if (run.IsCoolingDown(call.Now)) data.Cooldown = Schedule.Timing(call, run.LostAt, run.CooldownEnd);
        return data;
    }
}
