using ConfigData;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

public sealed class PveTests : IDisposable
{
    readonly BattleWorld world = new();
    readonly BattleManager battle = BattleWorld.Battle;
    readonly PVEManager mode = BattleWorld.Battle.GetModule<PVEManager>()!;

    public PveTests() => battle.units.GetPlayerChar()!.immuneTime = 1000;

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(2, 2)]
    [InlineData(3, 1)]
    public void Holding_out_wins_and_enough_survivors_open_the_next_chapter(int needed, int chapterAfter)
    {
        ChapterTemplate.Get("Chapter1", 2)!.UnlockSurvivorNum = needed;
        battle.units.GetPlayerChar()!.data.AddSurvivor(11);
        battle.units.GetPlayerChar()!.data.AddSurvivor(12);
        ChapterManager.Instance.AddChapterFailCount(1);
        BattleWorld.ShutLoot();
        battle.ChangeSpeed();
        mode.StartExtraction();
        float time = Constants.EXTRACTION_WAIT_TIME / battle.data.Speed;
        world.Host.Run(time - 0.1);
        Assert.False(battle.IsFinish);
        world.Host.Run(0.2);
        Assert.True(battle.IsFinish);
        Assert.Equal((1, 0), (ChapterManager.Instance.GetChapterExtractionArriveCount(1), ChapterManager.Instance.GetChapterFailCount(1)));

        // Whatever happens now, the battle is won.
        mode.Fail(false);
        Assert.Equal(0, ChapterManager.Instance.GetChapterFailCount(1));
        world.Host.RunUntil(UIManager.Instance.IsPanelOpen<UIBattleResultPanel>, 20);
        Assert.Equal(chapterAfter, ChapterManager.Instance.ChapterId);
        Assert.Empty(world.Errors);
    }

    /// <summary>No chapter follows that would say so.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void The_last_chapter_is_finished_when_all_are_home(bool areAllHome)
    {
        int last = Constants.CHAPTER_MAX;
        ChapterManager.Instance.ChangeChapter(last);
        battle.data.ChapterId = last;
        foreach (Survivor.Data survivor in SurvivorManager.GetChapterSurvivorList(last).Skip(areAllHome ? 0 : 1)) battle.units.GetPlayerChar()!.data.AddSurvivor(survivor.ID);
        mode.Win();
        world.Host.RunUntil(UIManager.Instance.IsPanelOpen<UIBattleResultPanel>, 20);
        Assert.Equal((last, areAllHome ? last : last - 1), (ChapterManager.Instance.ChapterId, ChapterManager.Instance.FinishedChapters));
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_run_fails_once_and_leaving_by_the_battery_is_no_failure()
    {
        mode.Fail(true);
        Assert.Equal(0, ChapterManager.Instance.GetChapterFailCount(1));
        for (int i = 0; i < 2; i++)
        {
            // The player has been revived.
            battle.IsFinish = false;
            mode.Fail(false);
            Assert.Equal(1, ChapterManager.Instance.GetChapterFailCount(1));
        }
    }

    [Fact]
    public void A_win_that_comes_after_the_battle_was_left_opens_nothing()
    {
        ChapterTemplate.Get("Chapter1", 2)!.UnlockSurvivorNum = 0;
        mode.Win();
        battle.ExitBattle();
        world.Host.Run(10);
        Assert.False(UIManager.Instance.IsPanelOpen<UIBattleResultPanel>());
        Assert.Equal(1, ChapterManager.Instance.ChapterId);
    }
}
