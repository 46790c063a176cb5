/*
 * Checks the weekly groups of mod missions: which group comes next, how the remaining mods shrink
 * with time and in which chapter a mission appears. Open unlocks the feature, Move shifts the
 * clock, and After lets the manager work out what is left.
 */
using ConfigData;

namespace Game.Tests.Managers;

public sealed class ModTaskTests : IDisposable
{
    readonly Session session = new();

    public void Dispose() => session.Dispose();

    static ModTaskManager Missions => ModTaskManager.Instance;

    [Fact]
    public void The_feature_starts_with_the_first_group_and_each_week_brings_the_next_one()
    {
        Assert.Equal((0, 0), (Missions.ModTaskGroup, Missions.ModTaskRemainDic.Count));
        Open();
        int last = ModTask.Keys.Max(id => ModTask.Get(id)!.Group);
        // One week more than there are groups, so the last round shows the return to group 1.
        for (int week = 0; week <= last; week++)
        {
            int group = week % last + 1;
            Assert.Equal(group, Missions.ModTaskGroup);
            Assert.Equal(ModTask.Keys.Where(id => ModTask.Get(id)!.Group == group), Missions.ModTaskRemainDic.Keys);
            // The game runs through the night to Monday.
            Move(TimeSpan.FromDays(7));
            GameManager.CheckPassDays();
        }
    }

    [Fact]
    public void A_group_whose_mods_the_player_has_is_left_out_until_he_has_them_all()
    {
        Open();
        int last = ModTask.Keys.Max(static id => ModTask.Get(id)!.Group);
        Assert.True(last > 3);
        List<int> groups = [];
        // Ownership adds up. From group 1 the next skips 2 and gives 3, then 4; with 1, 2 and 4
        // owned it goes round to 3, and once everything is owned it still gives 3.
        foreach (int owned in (int[])[2, 1, 4, 3])
        {
            foreach (int id in ModTask.Keys.Where(id => ModTask.Get(id)!.Group == owned)) WeaponManager.Instance.UnlockMod(ModTask.Get(id)!.ModId);
            Assert.Equal(owned == 3, ModTaskManager.IsGroupDone());
            Missions.NextModTaskGroup(false);
            groups.Add(Missions.ModTaskGroup);
        }
        Assert.Equal([3, 4, 3, 3], groups);
    }

    [Fact]
    public void Others_take_mods_away_for_each_whole_hour()
    {
        Open();
        int id = Missions.ModTaskRemainDic.Keys.First();
        ModTask.Get(id)!.ReduceNum = [3];
        Missions.ModTaskRemainDic[id] = 100;
        // Whole hours count from the previous calculation: two gaps of 30 minutes take nothing,
        // while 90 minutes are one hour and take 3.
        Assert.Equal([100, 100, 97, 97], ((int[])[30, 30, 90, 30]).Select(minutes => After(minutes, id)));
        Missions.ReduceModTaskRemainByModId(ModTask.Get(id)!.ModId, 1);
        Assert.Equal(96, Missions.GetModTaskRemain(id));
        // A hundred hours would take 300 from the 96 left; the number stops at zero.
        Assert.Equal(0, After(60 * 100, id));
    }

    [Theory]
    [InlineData(1, -1), InlineData(5, 5), InlineData(6, 5), InlineData(7, 7)]
    public void A_mission_comes_up_in_the_last_of_its_chapters_that_is_open(int chapter, int target)
    {
        int id = ModTask.Keys.First();
        ModTask.Get(id)!.Chapters = [2, 5, 7];
        ChapterManager.Instance.ChangeChapter(chapter);
        Assert.Equal(target, ModTaskManager.GetModTaskTargetChapterId(id));
    }

    static void Open()
    {
        ChapterManager.Instance.ChangeChapter(2);
        FunctionUnlockMgr.Instance.CheckAll(false);
    }

    int After(int minutes, int id)
    {
        Move(TimeSpan.FromMinutes(minutes));
        Missions.CalcModTaskRemain();
        return Missions.GetModTaskRemain(id);
    }

    void Move(TimeSpan later)
    {
        session.Host.SetClock(session.Host.Now + later);
        // Without this the game's time would not follow the clock that was just set.
        TimeUtils.ResetNetTime();
    }
}
