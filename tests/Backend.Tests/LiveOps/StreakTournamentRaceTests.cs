/*
 * Drives one tournament container through StreakTournamentWorld, without a network, and compares
 * statuses, race data and the exact order of what was told. A test first loads a race with With,
 * which empties the record, then acts on the container or lets Sync bring another answer. The
 * numbers rest on the race that Answer builds: milestones at 10, 20 and 30 points and multipliers
 * 1, 2 and 3. The last test stands apart and checks how portraits are given to participants.
 */
using Engine.Drawing;
using Quelto.Norvek;
using Quelto.Norvek.StreakTournament;
using static Backend.Tests.LiveOps.StreakTournamentWorld;

namespace Backend.Tests.LiveOps;

/// <summary>What happens in a race on the device, and what an answer of the server does to it.</summary>
public sealed class StreakTournamentRaceTests
{
    readonly StreakTournamentWorld world = new();

    [Fact]
    public void Wins_in_a_row_make_points_count_more_until_a_loss()
    {
        // The amount is checked before the race: there is none yet, but 0 is refused as an invalid
        // delta.
        Assert.Equal(StreakTournamentAddProgressStatus.InvalidDelta, world.Tournament.AddProgress(0).Status);
        Assert.Equal(StreakTournamentStreakWinStatus.NoActiveRace, world.Tournament.RecordStreakWin().Status);
        world.With(Answer());
        world.Tournament.RecordStreakWin();
        world.Tournament.RecordStreakWin();
        // The steps are 0, 1 and 2, so the third win finds no further one. It tells nothing, which
        // is why the list below has just two steps.
        Assert.Equal(StreakTournamentStreakWinStatus.MaxMultiplierReached, world.Tournament.RecordStreakWin().Status);
        // At step 2 each point counts 3 times: 3 points become 9, one short of the first
        // milestone.
        world.Tournament.AddProgress(3);
        world.Tournament.RecordStreakLoss();
        // The sum stops at the largest int instead of overflowing. With 9 points there already,
        // 2147483647 - 9 = 2147483638 are new, and all three milestones are passed at once.
        world.Tournament.AddProgress(int.MaxValue);
        Assert.Equal(
        [
            "updated", "step 1 counts 2", "updated", "step 2 counts 3", "updated", "9 points, 9 new", "updated", "broken to 0",
            "reached 1", "reached 2", "reached 3", "updated", "2147483647 points, 2147483638 new",
        ], world.Told);
    }

    [Theory]
    [InlineData("boss", 3, StreakTournamentRecordProgressItemStatus.Ok, 24)]
    [InlineData("boss", 0, StreakTournamentRecordProgressItemStatus.InvalidQuantity, 0)]
    [InlineData("Boss", 1, StreakTournamentRecordProgressItemStatus.UnknownItem, 0)]
    [InlineData("", 1, StreakTournamentRecordProgressItemStatus.UnknownItem, 0)]
    [InlineData("broken", 1, StreakTournamentRecordProgressItemStatus.MisconfiguredItem, 0)]
    public void Deeds_bring_what_the_server_says(string item, int quantity, StreakTournamentRecordProgressItemStatus status, int points)
    {
        // Step 1 has multiplier 2 and a boss is worth 4, so three of them bring 3 * 4 * 2 = 24.
        // Item names are compared with their case, and "broken" is known but has no score.
        StreakTournamentRecordProgressItemResult result = world.With(Answer(step: 1)).Tournament.RecordProgressItem(item, quantity);
        Assert.Equal((status, points), (result.Status, result.EarnedScore));
    }

    [Fact]
    public void Milestones_are_claimed_in_their_order()
    {
        // With 25 points, milestones 1 and 2 are reached and 3 is not. Claiming 3 says
        // NotReachable although 2 is still open, so reach goes before order.
        world.With(Answer(progress: 25));
        Assert.Equal(StreakTournamentClaimMilestoneStatus.OutOfOrder, world.Tournament.ClaimPersonalMilestone(2).Status);
        Assert.Equal(StreakTournamentClaimMilestoneStatus.NotReachable, world.Tournament.ClaimPersonalMilestone(3).Status);
        Assert.Equal(100, world.Tournament.ClaimPersonalMilestone(1).Rewards["2"]);
        Assert.Equal(StreakTournamentClaimMilestoneStatus.AlreadyClaimed, world.Tournament.ClaimPersonalMilestone(1).Status);
        Assert.Equal(2, Assert.Single(world.Tournament.ClaimablePersonalMilestones).MilestoneNum);
        world.With(Answer(progress: 25, isFinished: true));
        // The points would be enough for milestone 2, but a finished race lets no milestone be
        // claimed.
        Assert.Equal(StreakTournamentClaimMilestoneStatus.NotReachable, world.Tournament.ClaimPersonalMilestone(2).Status);
        Assert.Equal(StreakTournamentAddProgressStatus.RaceFinished, world.Tournament.AddProgress(1).Status);
    }

    [Fact]
    public void An_answer_never_throws_the_player_back_in_his_race()
    {
        world.With(Answer(progress: 15, step: 2, claimed: 1));
        // The answer is behind in points, step and claims, and the device keeps its own higher
        // values.
        world.Sync(_ => new() { Data = Answer(progress: 5) });
        Assert.Equal((15, 2, 1), (world.Race.Progress, world.Race.CurrentMultiplierStep, world.Race.LastClaimedMilestoneNum));
        // From 15 to 35 points the milestones at 20 and 30 are passed. They are told before the
        // update.
        world.Sync(_ => new() { Data = Answer(progress: 35) });
        Assert.Equal(["reached 2", "reached 3", "updated"], world.Told);
        world.Sync(report =>
        {
            // The streak is lost after the report has left. The answer repeats the reported step
            // 2, which must not bring the streak back.
            world.Tournament.RecordStreakLoss();
            return new() { Data = Answer(progress: report.Progress, step: report.CurrentMultiplierStep) };
        });
        Assert.Equal(0, world.Race.CurrentMultiplierStep);
        // Another cycle is another race, so its 10 points replace the 35 of the old one.
        world.Sync(_ => new() { Data = Answer(2, progress: 10) });
        Assert.Equal(["reached 1", "updated"], world.Told);
        Assert.Equal(10, world.Race.Progress);
        // A stale cycle is the exception: its answer is taken even though it lowers the points of
        // the same cycle from 10 to 0, and no time is left.
        world.Sync(_ => new() { Status = StreakTournamentSyncStatus.StaleCycle, Data = Answer(2) });
        Assert.Equal((0, TimeSpan.Zero), (world.Race.Progress, world.Tournament.TimeUntilCurrentCycleEnds));
        Assert.Same(world.Tournament.CurrentData, world.Cache.DataByContainerId["tournament"]);
    }

    [Fact]
    public void The_end_of_a_race_is_told_once_also_after_a_restart()
    {
        world.With(Answer(progress: 25, claimed: 2));
        world.Sync(_ => new() { Data = Answer(progress: 25, isFinished: true) });
        Assert.Equal(["updated", "finished"], world.Told);
        // Milestone 2 was the last one claimed, and its reward is 2 * 100. The reward of milestone
        // 1 is not added.
        Assert.Equal("""[{"item":"2","nb_units":200}]""", world.LastEvent!.Attributes["rewards"]);
        Assert.Equal("""[{"track_id":"milestone","participation_count":3,"current_step":2,"completed_rewards":2,"track_length":3}]""", world.LastEvent.TracksJson);
        // The clock shows noon and the race runs from an hour before to an hour after it. The
        // instance is "unknown" because the world's association cache was given none.
        Assert.Equal((2, 3600, "2026-03-02 11:00:00", "2026-03-02 13:00:00", "unknown"), (world.LastEvent.LeaderboardPosition, world.LastEvent.DurationRemaining,
            world.LastEvent.LiveOpsStartDatetime, world.LastEvent.LiveOpsEndDatetime, world.LastEvent.FeatureInstanceId));
        world.Told.Clear();
        // Open builds a new container on the same cache, where the finished race still lies. The
        // first call tells its end, the second finds nothing left to tell.
        world.Open().EmitPendingRaceFinishedIfNeeded();
        world.Tournament.EmitPendingRaceFinishedIfNeeded();
        Assert.Equal(["finished"], world.Told);
    }

    [Theory]
    [InlineData(2, StreakTournamentGetCurrentCycleStatus.CycleIgnored, true)]
    [InlineData(3, StreakTournamentGetCurrentCycleStatus.Ok, true)]
    [InlineData(4, StreakTournamentGetCurrentCycleStatus.CycleChanged, false)]
    public async Task Another_cycle_ends_the_race_that_is_known(int cycle, StreakTournamentGetCurrentCycleStatus status, bool hasRace)
    {
        // The device knows cycle 3. An older number is ignored, the same one is fine, and a newer
        // one drops the race until a sync brings the next.
        world.With(Answer(3)).CurrentCycle = new() { CycleId = cycle };
        Assert.Equal(status, (await world.Tournament.GetCurrentCycleAsync()).Status);
        Assert.Equal((hasRace, hasRace), (world.Tournament.IsRaceRunning, world.Tournament.IsInitialized));
    }

    [Fact]
    public void Participants_without_a_face_keep_the_one_they_were_given()
    {
        Sprite[] faces = [NewFace(), NewFace()];
        PlayerData[] players = [new() { Id = "b2" }, new() { Id = "b10" }, new() { Id = "me", AvatarId = "7" }, new() { Id = "b1" }, new()];
        Dictionary<string, Sprite> given = BotPortraitAssigner.Assign(players, [faces[0], null, faces[1]]);
        // The empty place among the faces is skipped, which leaves two for three bots, so b1 and
        // b2 share the first. Whoever has an avatar or lacks an id gets none.
        Assert.Equal([("b1", faces[0]), ("b10", faces[1]), ("b2", faces[0])],
            given.OrderBy(static one => one.Key, StringComparer.Ordinal).Select(static one => (one.Key, one.Value)));
        Assert.Empty(BotPortraitAssigner.Assign(players, []));

        static Sprite NewFace() => new() { Texture = Sprite.White.Texture, UV = default, Size = default };
    }
}
