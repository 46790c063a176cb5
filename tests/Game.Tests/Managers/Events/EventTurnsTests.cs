using ConfigData;

namespace Game.Tests.Managers;

public sealed class EventTurnsTests
{
    /// <summary>Rows are all that it takes: any feature can be an event, and shares its group with another one.</summary>
    [Fact]
    public void Events_take_turns_and_show_themselves_on_their_days_alone()
    {
        using Session session = new();
        ChapterManager.Instance.ChangeChapter(1);
        AccountManager.Instance.PlayerLv = 5;
        session.Restart(update: static () =>
        {
            (LimitedTimeActivity.Get(1)!.FuncType, LimitedTimeActivity.Get(3)!.FuncType) = (EFunction.Patrol, EFunction.VersionTips);
            (LimitedTimeActivityGroup.Get(1)!.Actitivies, LimitedTimeActivityGroup.Get(3)!.Actitivies) = ([1, 3], []);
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
}
