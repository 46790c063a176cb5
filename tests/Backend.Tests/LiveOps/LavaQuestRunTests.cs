using Quelto.Norvek.LavaQuest;
using static Backend.Tests.LiveOps.LavaQuestWorld;
using State = Quelto.Norvek.LavaQuest.LavaQuestRunState;

namespace Backend.Tests.LiveOps;

/// <summary>What happens in a run on the device, and what an answer of the server does to it.</summary>
public sealed class LavaQuestRunTests
{
    readonly LavaQuestWorld world = new();

    [Fact]
    public void The_last_level_wins_the_prize_which_can_be_claimed_once()
    {
        Assert.Equal(LavaQuestLevelWinStatus.NoActiveRun, world.Quest.LevelWin().Status);
        world.Quest.ApplyServerSnapshot(Answer(), true);
        Assert.Equal(["step 0 False", "updated", "started"], world.Told);
        Assert.Equal(LavaQuestLevelWinStatus.Ok, world.Quest.LevelWin().Status);
        Assert.Equal((1, 5), (world.Run.CurrentStep, world.Run.CurrentSurvivors));
        Assert.Equal(LavaQuestLevelWinStatus.InvalidProgress, world.Quest.ProgressTo(1).Status);
        Assert.Equal(LavaQuestClaimStatus.NoWonRun, world.Quest.Claim().Status);
        world.Told.Clear();
        Assert.Equal(LavaQuestLevelWinStatus.QuestComplete, world.Quest.ProgressTo(3).Status);
        Assert.Equal(["step 2 True", "updated", "won"], world.Told);
        Assert.Equal(LavaQuestStartStatus.BlockedUnclaimedPrize, world.Start());

        LavaQuestClaimResult claimed = world.Open().Claim();
        Assert.Equal(("6", 80), (claimed.Rewards.Single().Key, claimed.Rewards.Single().Value));
        Assert.Equal(LavaQuestClaimStatus.Already, world.Quest.Claim().Status);
        Assert.Equal((LavaQuestStartStatus.AlreadyClaimed, 0), (world.Start(), world.Starts));
        Assert.Equal(LavaQuestNextStartTimeGate.CurrentCycleEnd, world.Quest.DominantNextStartTimeGate);
        world.Time.Pass(CycleSeconds);
        Assert.True(world.Quest.CanStartLocal);
    }

    [Fact]
    public void A_run_ends_with_its_survivors_when_the_server_names_no_length()
    {
        LavaQuestData vague = Answer();
        vague.Info!.TotalLevels = 0;
        world.With(vague);
        Assert.Equal(LavaQuestLevelWinStatus.Ok, world.Quest.ProgressTo(3).Status);
        Assert.Equal(LavaQuestLevelWinStatus.QuestComplete, world.Quest.LevelWin().Status);
        vague = Answer(2);
        (vague.Info!.TotalLevels, vague.Run!.SurvivorsPerStep) = (0, []);
        Assert.Equal(LavaQuestLevelWinStatus.IndeterminateTotal, world.With(vague).Quest.LevelWin().Status);
    }

    [Fact]
    public void A_lost_run_goes_on_as_often_as_the_rules_allow()
    {
        world.With(Answer(step: 2));
        Assert.Equal(LavaQuestResurrectStatus.NoLostRun, world.Quest.Resurrect().Status);
        world.Quest.LevelLose();
        Assert.Equal(["down at 2", "updated", "lost"], world.Told);
        Assert.Equal([9, 5, 3, 3], world.Run.SurvivorsPerStep);
        Assert.Equal(3, world.Run.CurrentSurvivors);
        Assert.Equal((300, LavaQuestNextStartTimeGate.PostDefeatCooldown), (world.Quest.TimeUntilNextStartEligible.TotalSeconds, world.Quest.DominantNextStartTimeGate));
        world.Told.Clear();
        world.Quest.Resurrect();
        Assert.Equal(["up at 2", "updated", "resurrected"], world.Told);
        Assert.True(world.Quest.IsRunActive && world.Quest.IsCooldownElapsed);
        world.Quest.LevelLose();
        Assert.Equal(LavaQuestResurrectStatus.LimitReached, world.Quest.Resurrect().Status);
        Assert.Equal(LavaQuestStartStatus.Cooldown, world.Start());
        world.Time.Pass(300);
        world.StartAnswer = new() { Data = Answer(2) };
        Assert.Equal((LavaQuestStartStatus.Ok, 2), (world.Start(), world.Run.RunId));
    }

    [Fact]
    public void Who_may_fail_once_waits_for_the_next_cycle()
    {
        world.With(Answer(maxFailures: 1)).Quest.LevelLose();
        Assert.Equal((CycleSeconds, LavaQuestNextStartTimeGate.CurrentCycleEnd), (world.Quest.TimeUntilNextStartEligible.TotalSeconds, world.Quest.DominantNextStartTimeGate));
        world.Time.Pass(CycleSeconds);
        Assert.True(world.Quest.IsNextStartTimeGateElapsed);
    }

    /// <summary>The local pause lasts 300 seconds from the defeat.</summary>
    [Theory]
    [InlineData(0, 290, 290)]
    [InlineData(0, 304, 304)]
    [InlineData(0, 320, 300)]
    [InlineData(100, 320, 200)]
    [InlineData(301, 320, 320)]
    public void The_servers_pause_replaces_ours_unless_it_would_grow_before_the_players_eyes(int afterSeconds, int remainder, int expected)
    {
        world.With(Answer()).Quest.LevelLose();
        DateTime lostAt = world.Time.UtcNow;
        world.Time.Pass(afterSeconds);
        world.Sync(Answer(state: State.Lost, cooldown: remainder));
        Assert.Equal(expected, world.Quest.TimeUntilCooldownElapsed.TotalSeconds);
        long reported = 0;
        world.Sync(report =>
        {
            reported = report!.UpdatedAtUnix;
            return new();
        });
        Assert.Equal(new DateTimeOffset(lostAt).ToUnixTimeSeconds(), reported);
    }

    [Fact]
    public void A_pause_that_the_server_called_over_comes_back_for_a_few_seconds_at_most()
    {
        world.With(Answer()).Quest.LevelLose();
        world.Sync(Answer(state: State.Lost));
        Assert.True(world.Quest.CanStartLocal);
        world.Sync(Answer(state: State.Lost, cooldown: 90));
        Assert.True(world.Quest.CanStartLocal);
        foreach ((int remainder, bool isAdopted) in new[] { (6, false), (5, true) })
        {
            world.StartAnswer = new() { Status = LavaQuestStartStatus.Cooldown, Data = Answer(state: State.Lost, cooldown: remainder) };
            Assert.Equal(LavaQuestStartStatus.Cooldown, world.Start());
            Assert.Equal(isAdopted, !world.Quest.CanStartLocal);
        }
    }

    [Fact]
    public void What_the_player_does_while_a_report_is_on_its_way_stays()
    {
        world.With(Answer(step: 1));
        SyncWhile(() => world.Quest.LevelWin(), Answer(step: 1));
        Assert.Equal(2, world.Run.CurrentStep);
        SyncWhile(() => world.Quest.LevelLose(), Answer(step: 2));
        Assert.Equal((State.Lost, 300), (world.Run.State, world.Quest.TimeUntilCooldownElapsed.TotalSeconds));
        SyncWhile(() => world.Quest.Resurrect(), Answer(state: State.Lost, step: 2, cooldown: 200));
        Assert.True(world.Quest.IsRunActive);
        SyncWhile(() => world.Quest.LevelWin(), Answer(step: 2));
        Assert.Equal(State.Won, world.Run.State);
        SyncWhile(() => world.Quest.Claim(), Answer(state: State.Won, step: 3));
        Assert.Equal((State.Claimed, true), (world.Run.State, world.Run.Claimed));
        Assert.Same(world.Quest.CurrentData, world.Cache.DataByContainerId["quest"]);

        void SyncWhile(Action play, LavaQuestData answer) => world.Sync(_ =>
        {
            play();
            return new() { Data = answer };
        });
    }

    /// <summary>Before the report the player has no run, or a lost one.</summary>
    [Theory]
    [InlineData(false, LavaQuestSyncStatus.Ok)]
    [InlineData(true, LavaQuestSyncStatus.Ok)]
    [InlineData(true, LavaQuestSyncStatus.StaleCycle)]
    public void A_run_that_begins_while_a_report_is_on_its_way_stays(bool hasLostBefore, LavaQuestSyncStatus status)
    {
        LavaQuestData none = Answer();
        none.Run = null;
        world.With(hasLostBefore ? Answer(state: State.Lost) : none);
        world.StartAnswer = new() { Data = Answer(2) };
        world.Sync(_ =>
        {
            Assert.Equal(LavaQuestStartStatus.Ok, world.Start());
            world.Quest.LevelWin();
            LavaQuestData late = Answer();
            late.Run = null;
            return new() { Status = status, Data = late };
        });
        Assert.Equal((2, 1), (world.Run.RunId, world.Run.CurrentStep));
    }

    /// <summary>The last level is won while the server forgets the run, and another device has begun the next one.</summary>
    [Fact]
    public void A_prize_stays_until_it_is_claimed()
    {
        world.With(Answer(step: 2));
        LavaQuestData next = Answer();
        next.Run = null;
        world.Sync(_ =>
        {
            world.Quest.LevelWin();
            return new() { Status = LavaQuestSyncStatus.StaleCycle, Data = next };
        });
        world.Sync(Answer(2), LavaQuestSyncStatus.StaleRunId);
        Assert.Equal((1, State.Won), (world.Run.RunId, world.Run.State));
        Assert.Equal(80, world.Quest.Claim().Rewards["6"]);
        world.Sync(Answer(2), LavaQuestSyncStatus.StaleRunId);
        Assert.Equal((2, State.Active), (world.Run.RunId, world.Run.State));
    }

    [Fact]
    public void Old_answers_change_nothing_and_a_run_of_the_last_cycle_goes()
    {
        world.With(Answer(5, step: 2));
        world.Sync(Answer(4));
        Assert.Equal(5, world.Run.RunId);
        world.Quest.LevelLose();
        world.Sync(_ =>
        {
            world.Quest.Resurrect();
            return new() { Status = LavaQuestSyncStatus.StaleRunId };
        });
        Assert.True(world.Quest.IsRunActive);
        LavaQuestData next = Answer();
        next.Run = null;
        world.Sync(next, LavaQuestSyncStatus.StaleCycle);
        Assert.Null(world.Quest.CurrentData!.Run);
        Assert.Equal(TimeSpan.Zero, world.Quest.TimeUntilCurrentCycleEnds);
        Assert.Empty(world.Cache.LostAtUtcByContainerId);
    }
}
