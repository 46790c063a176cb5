/*
 * Sends the server reports that are late, stale or out of turn, and checks what it keeps of them.
 * Report and Claim speak for a device in a race, and the local Tell does so in a quest. Each
 * returns the server's answer, so a test sees what is held after a report and not merely what was
 * sent. Time moves only through server.Pass, which is how a race comes to its end.
 */
using Norvek.Protobuf;
using ClaimStatus = Norvek.Protobuf.StreakRaceClaimLeaderboardRewardStatus;
using Quest = Norvek.Protobuf.LavaQuestRunStatus;

namespace Backend.Tests.Server;

/// <summary>Races and quests are run on devices. One that has been away reports what it knew, and any program can report what it likes.</summary>
public sealed class LateReportTests : SignedInTests
{
    const Quest Running = Quest.LavaQuestRunStateRunning, Lost = Quest.LavaQuestRunStateLost, Won = Quest.LavaQuestRunStateWon, Claimed = Quest.LavaQuestRunStateClaimed;

    [Fact]
    public void Of_a_race_they_take_nothing_back_and_bring_nothing_into_the_next_one()
    {
        // Cycle 0 only serves to learn the number of the race now running, which later reports
        // must name.
        int cycle = Report(0, 0, 0).CycleId;
        Report(cycle, 200, 1, 2);
        // 30 points are behind the 200 held, so the multiplier step stays at 2 although this
        // report sends 0. The next report is level with 200, and there the 0 is taken.
        StreakTournamentRaceData race = Report(cycle, 30, 0);
        Assert.Equal((200, 1, 2), (race.Progress, race.LastClaimedMilestoneNum, race.CurrentMultiplierStep));
        // Who loses a battle loses no points.
        Assert.Equal(0, Report(cycle, 200, 1).CurrentMultiplierStep);

        Assert.Equal(ClaimStatus.StreakTournamentClaimLeaderboardRewardNotFinished, Claim(cycle));
        server.Pass(TimeSpan.FromDays(3));
        Assert.Equal(ClaimStatus.StreakTournamentClaimLeaderboardRewardOk, Claim(cycle));
        // The old race is over and claimed, so its 900 points count nowhere: the answer is the
        // next race, still at zero.
        race = Report(cycle, 900, 3);
        Assert.Equal((cycle + 1, 0, 0), (race.CycleId, race.Progress, race.LastClaimedMilestoneNum));
    }

    /// <summary>What two devices report of the same run, one after the other: how it stands, the level, and how often the player has risen again.</summary>
    [Theory]
    [InlineData(Claimed, 7, 0, Running, 3, 0, Claimed, 7)]
    [InlineData(Claimed, 7, 0, Won, 7, 0, Claimed, 7)]
    [InlineData(Won, 7, 0, Lost, 3, 0, Won, 7)]
    [InlineData(Lost, 3, 0, Running, 5, 0, Lost, 3)]
    [InlineData(Lost, 3, 0, Running, 3, 1, Running, 3)]
    [InlineData(Running, 3, 1, Lost, 3, 0, Running, 3)]
    [InlineData(Lost, 3, 1, Running, 3, 2, Lost, 3)]
    [InlineData(Running, 4, 0, Running, 2, 0, Running, 4)]
    [InlineData(Running, 4, 0, Won, 4, 0, Running, 4)]
    public void A_quest_is_won_and_lost_once(Quest one, int level, int rises, Quest late, int lateLevel, int lateRises, Quest expected, int expectedLevel)
    {
        LavaQuest.LavaQuestClient client = new(server.Invoker);
        int run = client.LavaQuestStart(new() { ContainerId = "quest" }, TestServer.Of(session)).Data.Run.RunId;
        // More rises win: Running with 1 replaces Lost with 0, and a late Lost with 0 can't undo
        // it. With equal rises an ended run stays ended, and a running one doesn't fall from level
        // 4 to 2. A win told at level 4 isn't taken either, while those at level 7 are.
        Tell(one, level, rises);
        LavaQuestData quest = Tell(late, lateLevel, lateRises);
        Assert.Equal((expected, expectedLevel), (quest.State, quest.Run.CurrentStep));

        LavaQuestData Tell(Quest status, int step, int resurrections) => client.LavaQuestSync(new()
        {
            ContainerId = "quest", State = new() { RunId = run, RunStatus = status, CurrentStep = step, ResurrectCount = resurrections },
        }, TestServer.Of(session)).Data;
    }

    ClaimStatus Claim(int cycle) => new StreakTournament.StreakTournamentClient(server.Invoker)
        .StreakTournamentClaimLeaderboardReward(new() { ContainerId = "tournament", CycleId = cycle }, TestServer.Of(session)).Status;

    /// <summary>
    /// A streak left out is reported as 0, not as unknown, so it can reset the multiplier step.
    /// </summary>
    StreakTournamentRaceData Report(int cycle, int points, int claimed, int streak = 0) => new StreakTournament.StreakTournamentClient(server.Invoker).StreakTournamentSync(
        new() { ContainerId = "tournament", CycleId = cycle, Progress = points, LastClaimedMilestoneNum = claimed, CurrentMultiplierStep = streak },
        TestServer.Of(session)).Data.Race;
}
