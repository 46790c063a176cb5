/*
 * Lets a game run while the server's clock is ahead, sets the clock back, and checks that waiting
 * times, daily streaks and tournament cycles follow the corrected time. Both tests keep one Home
 * over several runs of the game, so what was stored under the wrong hour is still there
 * afterwards.
 */
using Backend.Tests.SignIn;
using Quelto.Norvek.DailyRewards;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.StreakTournament;

namespace Backend.Tests.LiveOps;

/// <summary>The server's clock was wrong, and somebody has set it right.</summary>
public sealed class WrongClockTests : IDisposable
{
    const int Day = 86_400;

    readonly FakeTimeProvider clock = new();
    readonly Home home;

    public WrongClockTests() => home = new(clock: clock);

    public void Dispose() => home.Dispose();

    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(10, true)]
    [InlineData(2400, false)]
    public void Nobody_waits_for_an_hour_that_it_has_shown(int hoursAhead, bool isLostBefore)
    {
        // AdjustTime can also set the clock back, as is done below, which SetUtcNow of the same
        // class refuses. The 2400 hours are 100 days.
        clock.AdjustTime(Home.Morning.AddHours(hoursAhead));
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            game.Await(LavaQuestModule.Api.StartAsync());
            if (isLostBefore) Lose(game);
        }
        clock.AdjustTime(Home.Morning);
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            // The loss comes either before or after the correction, and the wait must come out the
            // same.
            if (!isLostBefore) Lose(game);
            // One second more than half an hour of corrected time is enough for a new start,
            // however far ahead the clock was.
            game.Pass(1801);
            game.Await(LavaQuestModule.Api.SyncAllAsync());
            Assert.Equal(LavaQuestStartStatus.Ok, game.Await(LavaQuestModule.Api.StartAsync()).Status);

            game.Pass(Day);
            game.Await(DailyRewardsModule.Api.SyncAllAsync());
            // One day after the corrected morning the streak has grown from 1 to 2.
            Assert.Equal(2, DailyRewardsModule.Api.CurrentData!.Streak!.StreakLength);
            Assert.InRange(StreakTournamentModule.Api.CurrentData!.CurrentCycleInfo!.Timing!.EndDeltaSeconds, -3 * Day, 0);
            Assert.Empty(game.Troubles);
        }

        static void Lose(LiveGame game)
        {
            LavaQuestModule.Api.LevelLose();
            game.Await(LavaQuestModule.Api.SyncAllAsync());
        }
    }

    [Fact]
    public void An_old_day_interrupts_nobodys_streak()
    {
        // Day 400 starts the streak, and going back to day 0 leaves it running at 1. Day 401
        // follows day 400 and makes it 2, so the earlier day has not replaced the later one.
        foreach (int day in (int[])[400, 0, 401])
        {
            clock.AdjustTime(Home.Morning.AddDays(day));
            using LiveGame game = new LiveGame(home, clock).SignIn();
            Assert.Equal((DailyRewardStreakStatus.Running, day == 401 ? 2 : 1),
                (DailyRewardsModule.Api.CurrentData!.Streak!.Status, DailyRewardsModule.Api.CurrentData.Streak.StreakLength));
        }
    }
}
