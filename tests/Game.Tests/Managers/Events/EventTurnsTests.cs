using ConfigData;

namespace Game.Tests.Managers;

public sealed class EventTurnsTests
{
    /// <summary>Rows are all that it takes: any feature can be an event, and shares its group with others. One that is locked costs nobody his turn.</summary>
    [Theory]
    [InlineData(1, 3), InlineData(1, 2, 3)]
    public void Events_take_turns_and_show_themselves_on_their_days_alone(params int[] group)
    {
        using Session session = new();
        ChapterManager.Instance.ChangeChapter(1);
        AccountManager.Instance.PlayerLv = 5;
        session.Restart(update: () =>
        {
            (LimitedTimeActivity.Get(1)!.FuncType, LimitedTimeActivity.Get(3)!.FuncType) = (EFunction.Patrol, EFunction.VersionTips);
            (LimitedTimeActivityGroup.Get(1)!.Actitivies, LimitedTimeActivityGroup.Get(3)!.Actitivies) = (group, []);
            LimitedTimeActivityGroup.Get(2)!.Actitivies = [];
        });
        string shown = "";
        for (int day = 0; day < 21; day++, session.Restart(TimeSpan.FromDays(1)))
            shown += (FunctionUnlockWrapper.IsFuncShow(EFunction.Patrol), FunctionUnlockWrapper.IsFuncShow(EFunction.VersionTips)) switch
            {
                (true, false) => "1",
                (false, true) => "3",
                (false, false) => "-",
                _ => "?",
            };
        Assert.Equal("11111--333----11111--", shown);
    }

    [Fact]
    public void When_an_update_takes_an_event_away_the_next_one_has_its_turn()
    {
        using Session session = new();
        AccountManager.Instance.PlayerLv = 20;
        ABConfig.diceGameOpen.Open = true;
        session.Restart();
        Assert.True(DiceGameManager.Instance.IsOpen);
        // It runs at another device, or was replaced.
        LimitedTimeActivityManager.Instance.GroupActivityDic[1] = 999;
        LimitedTimeActivityManager.Instance.ActivityFinishTimeDic[999] = LimitedTimeActivityManager.Instance.GetFinishTime(EFunction.DiceGame);
        string shown = "";
        for (int day = 0; day < 12; day++)
        {
            session.Restart(TimeSpan.FromDays(1));
            shown += DiceGameManager.Instance.IsOpen ? "1" : "-";
        }
        Assert.Equal("----11111--1", shown);
    }

    /// <summary>The update comes on the third day. The dice run for five days and rest for two, the gifts for three and four.</summary>
    [Theory]
    [InlineData(false, new int[0], "DDDDD--DDDDD--DDDDD--")]
    [InlineData(true, new int[0], "BBBDD--DDDDD--DDDDD--")]
    [InlineData(true, new[] { 3 }, "BBBDD--BBBDD--BBBDD--")]
    public void An_event_that_takes_the_place_of_another_is_played_to_its_end_and_comes_again(bool hasGifts, int[] inItsPlace, string expected)
    {
        ABConfig.customActivity = new() { Open = hasGifts, DaySinceInstall = 0 };
        using Session session = new();
        AccountManager.Instance.PlayerLv = 20;
        ABConfig.diceGameOpen.Open = true;
        session.Restart();
        string shown = "";
        for (int day = 0; day < expected.Length; day++)
        {
            shown += (DiceGameManager.Instance.IsOpen, ActivityManager.IsCustomOpen) switch { (true, true) => "B", (true, false) => "D", (false, true) => "G", _ => "-" };
            session.Restart(TimeSpan.FromDays(1), () =>
            {
                if (day == 1) (LimitedTimeActivityGroup.Get(1)!.Actitivies, LimitedTimeActivityGroup.Get(3)!.Actitivies) = (inItsPlace, [1]);
            });
        }
        ABConfig.customActivity = new();
        Assert.Equal(expected, shown);
    }

    /// <summary>The update comes on the second day. A device that lacks it does the same to an event of another one.</summary>
    [Fact]
    public void An_event_that_an_update_makes_shorter_first_ends_when_it_said()
    {
        using Session session = new();
        AccountManager.Instance.PlayerLv = 20;
        ABConfig.diceGameOpen.Open = true;
        session.Restart();
        string shown = "";
        for (int day = 0; day < 13; day++)
        {
            shown += DiceGameManager.Instance.IsOpen ? "D" : "-";
            session.Restart(TimeSpan.FromDays(1), static () => LimitedTimeActivity.Get(1)!.OpenDays = 2);
        }
        Assert.Equal("DDDDD--DD--DD", shown);
    }
}
