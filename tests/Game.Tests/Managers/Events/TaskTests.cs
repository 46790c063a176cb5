using Structure;

namespace Game.Tests.Managers;

public sealed class TaskTests : IDisposable
{
    readonly Session session = new();

    public TaskTests() => AccountManager.Instance.PlayerLv = 5;

    public void Dispose() => session.Dispose();

    static TaskManager Tasks => TaskManager.Instance;
    static bool HasDot => RedDotMgr.Instance.IsRed(EFunction.DailyTask);

    /// <summary>Enemies of one day count for all stages; only a claim goes on to the next.</summary>
    [Fact]
    public void The_stages_of_a_task_measure_one_total()
    {
        Claim(ETaskType.Login);
        Assert.False(HasDot);
        for (int i = 0; i < 820; i++) Tasks.DoneTaskType(ETaskType.KillEnemy, 1, true);
        Assert.Equal((2, false), (Open(ETaskType.KillEnemy).ID, HasDot));
        Tasks.RefreshAllTaskRed();
        Assert.True(HasDot);

        Claim(ETaskType.KillEnemy);
        Assert.Equal((6, 820), (Open(ETaskType.KillEnemy).ID, Tasks.GetTaskData(6)?.Count));
        Claim(ETaskType.KillEnemy);
        Assert.Equal((7, false), (Open(ETaskType.KillEnemy).ID, HasDot));
        Tasks.DoneTaskType(ETaskType.KillEnemy, 1880);
        for (int stage = 3; stage <= Tasks.GetTaskMaxStage(ETaskSystem.DailyTask, ETaskType.KillEnemy); stage++) Claim(ETaskType.KillEnemy);
        Assert.Equal((7, true, false), (Open(ETaskType.KillEnemy).ID, Tasks.IsAllDone(Open(ETaskType.KillEnemy)), HasDot));
        Assert.Empty(session.Errors);
    }

    /// <summary>The game opens at ten in the morning. A day begins at midnight, however long the player was away; a clock that was set back begins none.</summary>
    [Theory]
    [InlineData(1, false), InlineData(13, false), InlineData(15, true), InlineData(24 * 9, true), InlineData(-1, false), InlineData(-24 * 9, false)]
    public void Tasks_begin_anew_with_each_day(double hours, bool isNewDay)
    {
        Tasks.DoneTaskType(ETaskType.KillEnemy, 150);
        Claim(ETaskType.KillEnemy);
        Claim(ETaskType.Login);
        Dictionary<ETaskType, (int, int)> before = Books();

        session.Restart(TimeSpan.FromHours(hours));
        GameManager.CheckPassDays();
        if (isNewDay) Assert.Equal(new() { [ETaskType.Login] = (1, 1) }, Books());
        else Assert.Equal(before, Books());
        GameManager.CheckPassDays();
        Assert.Equal(isNewDay, HasDot);
    }

    /// <summary>What a player has is told to the guided tasks alone: the tasks of the day ask for what he does today.</summary>
    [Fact]
    public void A_restart_counts_nothing_twice()
    {
        ConfigData.Task.Get(4)!.Type = ETaskType.WeaponAllLevel;
        session.Restart();
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 5000, ItemTransactionPlacement.gm);
        EquipManager.Instance.PartLvUp(EEquipPart.Helmet, true);
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal((1, 1), (CountOf(ETaskSystem.DailyTask), CountOf(ETaskSystem.Tutorial)));
            session.Restart();
        }

        static int? CountOf(ETaskSystem system) => Tasks.GetTaskData(system, ETaskType.WeaponAllLevel)?.Count;
    }

    /// <summary>The first one isn't in the album.</summary>
    [Fact]
    public void A_restart_takes_nobody_away_whom_the_player_has_brought_home()
    {
        Tasks.DoneTaskType(ETaskType.RescueSurvivor, 3);
        SurvivorManager.Instance.SurvivorUnlock([1, 11, 12]);
        ChapterManager.Instance.ChangeChapter(2);
        session.Restart();
        Assert.Equal(3, Tasks.GetTaskData(ETaskSystem.Tutorial, ETaskType.RescueSurvivor)?.Count);
    }

    [Fact]
    public void Nobody_is_asked_to_merge_before_he_can()
    {
        Assert.DoesNotContain(Tasks.GetTaskList(ETaskSystem.DailyTask), row => row.Type == ETaskType.MergeStone);
        StoneManager.Instance.AddStone(new StoneData(1102, 9));
        Assert.True(StoneManager.Instance.HasStoneMergeRed());
        Assert.Contains(Tasks.GetTaskList(ETaskSystem.DailyTask), row => row.Type == ETaskType.MergeStone);
    }

    [Theory]
    [InlineData(4, false), InlineData(5, true)]
    public void Nor_for_a_patrol_before_there_are_any(int level, bool isAsked)
    {
        AccountManager.Instance.PlayerLv = level;
        ChapterManager.Instance.ChangeChapter(2);
        session.Restart();
        Assert.Equal(isAsked, Tasks.GetTaskList(ETaskSystem.DailyTask).Exists(static row => row.Type == ETaskType.QuickPatrol));
    }

    static ConfigData.Task.Data Open(ETaskType type) => Tasks.GetTaskList(ETaskSystem.DailyTask).Single(row => row.Type == type);

    static void Claim(ETaskType type)
    {
        Assert.True(Tasks.CanClaim(Open(type)));
        Tasks.GetTaskReward(Open(type).ID);
    }

    static Dictionary<ETaskType, (int, int)> Books() =>
        Tasks.TaskDataDic[ETaskSystem.DailyTask].Where(task => task.Value.Count != 0).ToDictionary(task => task.Key, task => (task.Value.Stage, task.Value.Count));
}
