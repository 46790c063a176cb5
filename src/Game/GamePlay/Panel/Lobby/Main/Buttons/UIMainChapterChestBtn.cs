/*
 * Refresh reads the viewed chapter's progress once for text, slider and chests, and a
 * ChapterChestClaim message runs it again.
 */
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>How far the player has come in the shown chapter, and the chests on the way.</summary>
public sealed class UIMainChapterChestBtn : UIMainBtn
{
    [Child] Slider slider = null!;
    [Child("goChest1", "goChest2", "goChest3")] ChestMark[] chests = [];

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChapterChestClaim] = OnClaim };

    public override void Refresh()
    {
        // Comes first because ShowText depends on whether the button is active, which the base
        // decides.
        base.Refresh();
        int chapter = chapterManager.ViewChapter, progress = chapterManager.GetChapterPassProgress(chapter);
        ShowText(Utils.FormatLanguage("tansuodub", progress));
        slider.Value = progress;
        bool[] emptied = chapterManager.GetChapterChestState(chapter);
        // Mark, threshold and emptied flag share an index, so neither array may be shorter than
        // chests.
        for (int i = 0; i < chests.Length; i++) chests[i].Show(Constants.CHAPTER_CHEST_PROGRESS[i], progress, emptied[i]);
    }

    void OnClaim(object[] args) => Refresh();
}
