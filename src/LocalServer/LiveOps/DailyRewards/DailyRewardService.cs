/*
 * Keeps a streak of days for each container and answers each request with the streak as it stands
 * today. Methods that alter a streak hand an action to Change, which first counts today's visit,
 * then runs the action, stores the streak and builds the answer. The rules of the streak are in
 * DailyStreak; the rewards and the length of a day come from Config here. A null from Change means
 * that the container is unknown and becomes EpicFailure, whereas Success tells whether the wish
 * itself could be met.
 */
using Grpc.Core;
using LocalServer.Calls;
using Goal = Norvek.Protobuf.DailyRewardTrackGoal.Types.DailyRewardTrackGoalStatus;

namespace LocalServer.LiveOps.DailyRewards;

/// <summary>
/// Rewards for playing day after day: each day in a row brings the player one step on, to the next reward. Who leaves out a day chooses whether to begin
/// anew (forfeit) or to go on where he was (resurrect).
/// </summary>
sealed class DailyRewardService(Call call) : Wire.DailyReward.DailyRewardBase
{
    /// <summary>
    /// Step numbers have to run from 1 without gaps, because DailyStreak counts up to the number of
    /// steps and uses its count as the step number. After step 7 the next day goes back to
    /// ResetToStepOnComplete - 1 = 0 and then one on, which is step 1 again.
    /// </summary>
    static readonly Wire.DailyRewardServerConfig Config = new()
    {
        CycleDurationSecs = 86_400,
        Tracks =
        {
            ["week"] = new()
            {
                ResetToStepOnComplete = 1,
                Steps =
                {
                    Step(1, (Rewards.Gold, 100)), Step(2, (Rewards.Power, 5)), Step(3, (Rewards.Gems, 10)), Step(4, (Rewards.Gold, 200)),
                    Step(5, (Rewards.WeaponPieces, 3)), Step(6, (Rewards.Gems, 20)), Step(7, (Rewards.Gems, 50), (Rewards.RandomGem, 1)),
                },
            },
        },
    };

    /// <summary>
    /// Whole days by integer division: with an offset of 0, second 172,799 is still day 1 and
    /// second 172,800 is day 2. Stored streaks hold these numbers, so another cycle length or
    /// offset would give their days another meaning.
    /// </summary>
    long Today => (call.Now - Config.CycleMidnightOffsetSecs) / Config.CycleDurationSecs;

    public override Task<Wire.DailyRewardGetConfigsResp> DailyRewardGetConfigs(Wire.DailyRewardGetConfigsReq request, ServerCallContext context)
    {
        Wire.DailyRewardGetConfigsResp response = new();
        // The configuration tells the length of a day and no rewards; those reach the game with
        // the steps that ToWire builds.
        foreach (string container in Schedule.Choose(call, Features.DailyRewards, request.ContainerIds))
            response.Configs[container] = new() { CycleDurationSecs = Config.CycleDurationSecs };
        return Task.FromResult(response);
    }

    public override Task<Wire.DailyRewardSyncResp> DailyRewardSync(Wire.DailyRewardSyncReq request, ServerCallContext context)
    {
        // The action is empty because Change counts the visit by itself. The first sync of a day
        // is thus enough to reach the next step.
        Wire.DailyRewardData? data = Change(request.ContainerId, static _ => { });
        return Task.FromResult(new Wire.DailyRewardSyncResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.DailyRewardClaimResp> DailyRewardClaim(Wire.DailyRewardClaimReq request, ServerCallContext context)
    {
        bool isDone = false;
        Wire.DailyRewardData? data = Change(request.ContainerId, streak =>
        {
            // A step can be claimed if it has been reached and is still unclaimed, even while the
            // streak is stopped. A second claim finds it Claimed and gets Success false, with the
            // data as it is.
            isDone = streak.Tracks.TryGetValue(request.TrackId, out DailyStreak.Track? track)
                && track.Goals.GetValueOrDefault(request.StepNum) == Goal.Unclaimed;
            if (isDone) track!.Goals[request.StepNum] = Goal.Claimed;
        });
        return Task.FromResult(new Wire.DailyRewardClaimResp { EpicFailure = data == null, Data = new() { Success = isDone, Data = data } });
    }

    public override Task<Wire.DailyRewardClaimAllPendingRewardsResp> DailyRewardClaimAllPendingRewards(
        Wire.DailyRewardClaimAllPendingRewardsReq request, ServerCallContext context)
    {
        Wire.DailyRewardClaimAllPendingRewardData claimed = new();
        // The action fills the rewards while Change runs, and the visit is counted before it, so a
        // step reached just today is among them.
        claimed.Data = Change(request.ContainerId, streak =>
        {
            foreach ((string id, DailyStreak.Track track) in streak.Tracks)
            {
                // The filter is lazy and looks at Goals while the loop changes it. That works
                // because the loop runs over the steps of Config, not over Goals.
                foreach (Wire.DailyRewardTrackStepConfig step in Config.Tracks[id].Steps.Where(step => track.Goals.GetValueOrDefault(step.StepNum) == Goal.Unclaimed))
                {
                    track.Goals[step.StepNum] = Goal.Claimed;
                    // Amounts of the same thing add up: with steps 1 and 4 both open, gold comes
                    // to 100 + 200 = 300.
                    foreach ((string key, int amount) in step.Rewards) claimed.Rewards[key] = claimed.Rewards.GetValueOrDefault(key) + amount;
                }
            }
        });
        return Task.FromResult(new Wire.DailyRewardClaimAllPendingRewardsResp { EpicFailure = claimed.Data == null, Data = claimed });
    }

    public override Task<Wire.DailyRewardForfeitResp> DailyRewardForfeit(Wire.DailyRewardForfeitReq request, ServerCallContext context)
    {
        bool isDone = false;
        Wire.DailyRewardData? data = Change(request.ContainerId, streak =>
        {
            // The visit that Change counts first has already stopped the streak if a day was left
            // out, so this works on the very call that finds the gap. A running streak is left
            // alone. Starting anew counts today at once: length 1, step 1.
            isDone = !streak.IsRunning;
            if (isDone) streak.StartAnew(Today, Config);
        });
        return Task.FromResult(new Wire.DailyRewardForfeitResp { EpicFailure = data == null, Data = new() { Success = isDone, Data = data } });
    }

    public override Task<Wire.DailyRewardResurrectResp> DailyRewardResurrect(Wire.DailyRewardResurrectReq request, ServerCallContext context)
    {
        bool isDone = false;
        Wire.DailyRewardData? data = Change(request.ContainerId, streak =>
        {
            isDone = !streak.IsRunning;
            // Today becomes the last day that counted, but brings no step of its own: length and
            // step stay, and tomorrow's visit brings the next one.
            if (isDone) (streak.IsRunning, streak.Day) = (true, Today);
        });
        return Task.FromResult(new Wire.DailyRewardResurrectResp { EpicFailure = data == null, Data = new() { Success = isDone, Data = data } });
    }

    public override Task<Wire.DailyRewardForceAdvanceDebugResp> DailyRewardForceAdvanceDebug(
        Wire.DailyRewardForceAdvanceDebugReq request, ServerCallContext context)
    {
        Wire.DailyRewardData? data = Change(request.ContainerId, streak =>
        {
            // Leaves the streak's day as it is, so tomorrow's visit still brings a step on top of
            // these. A count of zero or less does nothing.
            for (int i = 0; i < request.StepCount; i++) streak.Advance(Config);
        });
        return Task.FromResult(new Wire.DailyRewardForceAdvanceDebugResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.DailyRewardResetContainerDebugResp> DailyRewardResetContainerDebug(
        Wire.DailyRewardResetContainerDebugReq request, ServerCallContext context)
    {
        LiveStates.Forget(call, request.ContainerId);
        return Task.FromResult(new Wire.DailyRewardResetContainerDebugResp { EpicFailure = !Schedule.Has(call, Features.DailyRewards, request.ContainerId) });
    }

    public override Task<Wire.DailyRewardSetStreakStatusDebugResp> DailyRewardSetStreakStatusDebug(
        Wire.DailyRewardSetStreakStatusDebugReq request, ServerCallContext context)
    {
        Wire.DailyRewardData? data = Change(request.ContainerId, streak =>
            (streak.IsRunning, streak.Day) = (request.Status == Wire.DailyRewardStreakStatus.StreakRunning, Today));
        return Task.FromResult(new Wire.DailyRewardSetStreakStatusDebugResp { EpicFailure = data == null, Data = data });
    }

    /// <summary>What the caller has after today's visit and the change; null when there is no such container.</summary>
    Wire.DailyRewardData? Change(string container, Action<DailyStreak> change)
    {
        if (!Schedule.Has(call, Features.DailyRewards, container)) return null;
        DailyStreak streak = LiveStates.Find<DailyStreak>(call, container) ?? new();
        // Has to come before the action, which judges the streak by whether it is still running
        // today.
        streak.Visit(Today, Config);
        change(streak);
        LiveStates.Keep(call, container, streak);
        // Turns Today back into seconds: with an offset of 0, day 2 runs from 172,800 to 259,200.
        long start = Today * Config.CycleDurationSecs + Config.CycleMidnightOffsetSecs;
        return new()
        {
            Streak = new()
            {
                Status = streak.IsRunning ? Wire.DailyRewardStreakStatus.StreakRunning : Wire.DailyRewardStreakStatus.StreakStopped,
                StreakLength = streak.Length,
                CurrentCycleTiming = Schedule.Timing(call, start, start + Config.CycleDurationSecs),
            },
            Tracks = { streak.Tracks.Select(static track => ToWire(track.Key, track.Value)) },
        };
    }

    /// <summary>
    /// Goes through the steps of Config rather than the goals, so steps not yet reached are listed
    /// too. The track's id has to be in Config, as the lookup throws for an unknown key.
    /// </summary>
    static Wire.DailyRewardTrack ToWire(string id, DailyStreak.Track track) => new()
    {
        TrackId = id,
        CurrentStep = track.Step,
        ParticipationCount = track.Participations,
        Steps =
        {
            Config.Tracks[id].Steps.Select(step => new Wire.DailyRewardTrackGoal
            {
                StepNum = step.StepNum, Status = track.Goals.GetValueOrDefault(step.StepNum), Rewards = { step.Rewards },
            }),
        },
    };

    /// <summary>
    /// A thing may be named once per step: ToDictionary throws on a second one, and as this runs
    /// while Config is being set up, the whole service would then be unusable.
    /// </summary>
    static Wire.DailyRewardTrackStepConfig Step(int number, params (string Key, int Amount)[] rewards) =>
        new() { StepNum = number, Rewards = { rewards.ToDictionary(static one => one.Key, static one => one.Amount) } };
}
