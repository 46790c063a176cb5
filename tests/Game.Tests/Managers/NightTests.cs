/*
 * Compares a game that runs through midnight with one started just after it, for 45 days in a row.
 * Each round starts the game, registers the midnight work, lets the clock pass twelve and takes a
 * picture of the state with Look. A restart at the same moment must then give the same text, so
 * whatever a start brings must also come at midnight.
 */
namespace Game.Tests.Managers;

/// <summary>Midnight finds the game running.</summary>
public sealed class NightTests : IDisposable
{
    readonly Session session = new();

    public void Dispose()
    {
        ABConfig.pvpOpen.Open = false;
        session.Dispose();
    }

    [Fact]
    public void Who_stays_up_finds_at_once_what_a_start_in_the_morning_brings()
    {
        ABConfig.petABConfig.Open = ABConfig.petLotteryABConfig.Open = ABConfig.customActivity.Open = ABConfig.festivalActivityABConfig.Open = ABConfig.pvpOpen.Open = true;
        ABConfig.petABConfig.UnlockLv = 4;
        AccountManager.Instance.PlayerLv = 20;
        ChapterManager.Instance.ChangeChapter(5);
        for (int day = 0; day < 45; day++)
        {
            session.Restart();
            TimerMgr.Instance.SetGetTimeFunc(Utils.GetTimeNow);
            TimerMgr.Instance.RegisterPeriodically(0, 0, GameManager.OnMidnight);
            // Five seconds before the next midnight: the time of day is taken off and a whole day
            // added. The run of ten seconds then ends about five seconds into the new day.
            session.Host.SetClock(session.Host.Now + TimeSpan.FromHours(24) - session.Host.Now.TimeOfDay - TimeSpan.FromSeconds(5));
            TimeUtils.ResetNetTime();
            session.Host.Run(10, 0.25f);
            // Has to be taken before the restart, which would bring in whatever midnight had
            // missed.
            string night = Look();
            session.Restart();
            Assert.Equal(Look(), night);
        }
        Assert.Empty(session.Errors);
    }

    /// <summary>All dots, the events and their tasks, the season, and the player's money but for the power that time brings.</summary>
    static string Look() => string.Join('\n',
        string.Join(' ', Enum.GetValues<EFunction>().Where(RedDotMgr.Instance.IsRed)),
        string.Join(' ', Enum.GetValues<EFunction>().Where(LimitedTimeActivityManager.Instance.GetActivityOpenStatus)),
        (ActivityManager.Instance.IsOpen, ActivityManager.Instance.GroupId, FestivalActivityManager.Instance.Current?.ID, RobotDataManager.Instance.SeasonStartTime),
        string.Join(' ', TaskManager.Instance.TaskDataDic.Values.SelectMany(static tasks => tasks.Values)
            .Select(static task => $"{task.System}.{task.Type} {task.Stage}: {task.Count}").Order()),
        string.Join(' ', MoneyManager.Instance.moneys.Where(static money => money.Value > 0 && money.Key != (int)MoneyType.Power).OrderBy(static money => money.Key)));
}
