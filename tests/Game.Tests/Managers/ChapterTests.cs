using ConfigData;
using Newtonsoft.Json;

namespace Game.Tests.Managers;

public sealed class ChapterTests : IDisposable
{
    readonly Session session = new();

    public void Dispose() => session.Dispose();

    static ChapterManager Chapters => ChapterManager.Instance;

    /// <summary>The player has won the last chapter, perhaps again; then an update brings more of them.</summary>
    [Theory]
    [InlineData(1, 3, 3), InlineData(1, 4, 3), InlineData(1, 5, 4), InlineData(2, 5, 4), InlineData(3, 5, 4)]
    public void An_update_skips_no_chapter(int wins, int newLast, int chapter)
    {
        Update(3);
        Chapters.ChangeChapter(3);
        for (int i = 0; i < wins; i++) Chapters.AddChapter();
        Assert.Equal((3, 1, 3), (Chapters.ChapterId, Chapters.HiddenNum, Chapters.FinishedChapters));
        Update(newLast);
        Assert.Equal((chapter, 3), (Chapters.ChapterId, Chapters.FinishedChapters));
        Assert.Equal(chapter == 4 ? 0 : 1, Chapters.HiddenNum);
    }

    [Fact]
    public void A_pass_that_was_held_back_is_forgotten_when_the_chapter_is_won_again()
    {
        Update(3);
        Chapters.ChangeChapter(4);
        Update(4);
        Assert.Equal((3, 1), (Chapters.ChapterId, Chapters.HiddenNum));
        Chapters.AddChapter();
        Assert.Equal((4, 0), (Chapters.ChapterId, Chapters.HiddenNum));
        Update(6);
        Assert.Equal(4, Chapters.ChapterId);
    }

    /// <summary>He plays on two devices, and one of them doesn't have the update yet.</summary>
    [Fact]
    public void A_device_without_an_update_sets_nobody_back()
    {
        Update(6);
        Chapters.ChangeChapter(5);
        Update(3);
        Assert.Equal((3, 1, 3), (Chapters.ChapterId, Chapters.HiddenNum, Chapters.FinishedChapters));
        Chapters.SetChapterPassProgress(3, 80);
        Update(6);
        Assert.Equal((5, 0, 80), (Chapters.ChapterId, Chapters.HiddenNum, Chapters.GetChapterPassProgress(3)));
    }

    [Theory]
    [InlineData("Chapter1", 0), InlineData("Chapter2", 1), InlineData("Nowhere", 2)]
    public void A_group_without_chapters_leaves_the_player_with_ours(string group, int errors)
    {
        ABConfig.chapter = new() { Open = true, ChapterName = group };
        try
        {
            for (int i = 0; i < 2; i++) Assert.NotNull(PowerManager.GetChapterProperty(1));
        }
        finally { ABConfig.chapter = new(); }
        Assert.Equal(errors, session.Errors.Length);
    }

    [Fact]
    public void Chests_open_with_the_best_progress_and_pay_once()
    {
        Chapters.ChangeChapter(2);
        Chapters.SetChapterPassProgress(1, 140);
        Chapters.SetChapterPassProgress(1, 60);
        Chapters.SetChapterPassProgress(2, 40);
        Assert.Equal(100, Chapters.GetChapterPassProgress(1));
        Assert.True(RedDotMgr.Instance.IsRed(EFunction.ChapterChest));
        for (int chest = 0; chest < 3; chest++)
        {
            Assert.Equal(1, Chapters.GetChestCanClaimChapter());
            Chapters.SetChapterChestState(1, chest);
        }
        Assert.Equal(2, Chapters.GetChestCanClaimChapter());
        Assert.Equal((400, 30), (MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), MoneyManager.Instance.GetMoneyNum(MoneyType.Gem)));
        Assert.Equal([false, false, false], Chapters.GetChapterChestState(2));
        Assert.Single(Chapters.ChapterChestStateDic);
    }

    /// <summary>The first battle has none, however its player comes to the lobby.</summary>
    [Theory]
    [InlineData(0, 0, false), InlineData(1, 1, true), InlineData(2, 1, true), InlineData(1, 2, false)]
    public void The_lobby_offers_the_chests_of_open_chapters(int chapter, int shown, bool isOffered)
    {
        Chapters.ChangeChapter(chapter);
        Chapters.ViewChapter = shown;
        Assert.Equal(isOffered, FunctionUnlockWrapper.CheckOtherCondition(EFunction.ChapterChest));
    }

    [Fact]
    public void The_first_battle_ends_the_guide_and_milestones_are_reported()
    {
        int heard = 0;
        MessageCenter.Register(MessageConst.ExtractionArriveGuideFinish, _ => heard++);
        string tokens = File.ReadAllText(Path.Combine(TablePackage.Assets, "Resources/AttributionTokens.json"));
        AttributionTokensAsset.Current = JsonConvert.DeserializeObject<AttributionTokensAsset>(tokens)!;
        string token = AttributionTokensAsset.Current.Chapters[1];
        Chapters.AddChapter();
        Assert.Equal((1, 1), (heard, Chapters.ViewChapter));
        Assert.DoesNotContain(session.Host.Lines, line => line.Text.Contains(token));
        Chapters.AddChapter();
        Assert.Single(session.Host.Lines, line => line.Text.Contains(token));
        Assert.Equal(1, heard);
        AttributionTokensAsset.Current = new();
    }

    [Fact]
    public void A_rescued_survivor_is_rewarded_once_and_the_chapter_when_all_are()
    {
        SurvivorManager survivors = SurvivorManager.Instance;
        Chapters.ChangeChapter(1);
        survivors.SurvivorUnlock([1, 11, 12]);
        Assert.Equal([0, 1, 0], ((int[])[1, 11, 13]).Select(survivors.GetSurvivorState));
        survivors.SurvivorClaim(11);
        survivors.SurvivorUnlock([11, 13]);
        Assert.Equal((2, 3), (survivors.GetSurvivorState(11), survivors.GetChapterSavedCount(1)));
        Assert.Equal(11, SurvivorManager.GetSurvivor(1, EDiff.Normal, 1)!.ID);

        survivors.SurvivorClaim(12);
        Assert.True(survivors.IsChapterRed(1));
        survivors.SurvivorClaim(13);
        Assert.True(survivors.IsChapterRed(1) && survivors.IsRed());
        survivors.ChapterClaim(1);
        Assert.False(survivors.IsChapterRed(1) || survivors.IsRed());
        Assert.Equal((300, 20), (MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), MoneyManager.Instance.GetMoneyNum(MoneyType.Gem)));
    }

    void Update(int lastChapter) => session.Restart(update: () => Global.Info!.ChapterMax = lastChapter);
}
