using Engine.UI.Controls;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>The chests of the chapters, and the album of those whom the player has rescued there.</summary>
public sealed class AlbumTests() : PanelWorld(3)
{
    static readonly int[] FirstPeople = [11, 12, 13];

    static UISurvivorPanel Album => Panels.GetOpenPanel<UISurvivorPanel>()!;
    static long Owned => MoneyManager.Instance.moneys.Values.Sum(static num => (long)num);

    [Fact]
    public void A_chest_pays_at_the_first_touch_and_never_again()
    {
        ChapterManager.Instance.ChapterChestStateDic.Clear();
        ChapterManager.Instance.SetChapterPassProgress(1, 100);
        Panels.OpenPanelSync<UIChapterChest>();
        foreach (string chest in (string[])["goBox0", "goBox1", "goBox2"])
            PaysOnce(() => Part<UIChapterChest>("goScrollChapter").FindBelow("content")!.Children.First(static row => row.IsActive).FindBelow(chest)!.FindBelow("btnBox")!);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Chapters_whose_chests_look_dearer_are_in_the_list_like_all()
    {
        foreach (int chapter in ConfigData.ChapterChest.Keys) ConfigData.ChapterChest.Get(chapter)!.Type = 2;
        Panels.OpenPanelSync<UIChapterChest>();
        Assert.Equal(3, Part<UIChapterChest>("goScrollChapter").FindBelow("content")!.Children.Count(static row => row.IsActive));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_album_leads_to_what_waits_in_it_and_pays_it_once()
    {
        SurvivorManager.Instance.Clear();
        SurvivorManager.Instance.SurvivorUnlock([.. FirstPeople]);
        Panels.OpenPanelSync<UISurvivorPanel>();
        Assert.Equal(3, Album.CurChapterId);
        Press<UISurvivorPanel>("btnJump");
        Assert.Equal((1, false), (Album.CurChapterId, Part<UISurvivorPanel>("btnJump").IsActive));
        for (int i = 0; i < FirstPeople.Length; i++)
        {
            int place = i;
            PaysOnce(() => Part<UISurvivorPanel>("goSurvivorGroup").Children.Where(static photo => photo.IsActive).ElementAt(place));
        }
        PaysOnce(static () => Part<UISurvivorPanel>("sldProgress").Parent!.FindBelow("goRewardBox")!.FindBelow("btnBox")!);
        Assert.Empty(Game.Errors);
    }

    void PaysOnce(Func<SceneObject> find)
    {
        long before = Owned;
        Touch();
        long after = Owned;
        Assert.NotEqual(before, after);
        Touch();
        Assert.Equal(after, Owned);

        void Touch()
        {
            find().Get<Button>()!.Click();
            Game.Host.Run(0.6);
        }
    }
}
