/*
 * Handles a click by the chest's state: a full one is claimed through ChapterManager, a locked one
 * has the panel show its contents, and an emptied one does nothing.
 */
using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A chest that opens with the progress in its chapter.</summary>
public sealed class UIChapterChestBox : UIChestBox
{
    [Child] Text txtBox = null!;
    UIChapterChest panel = null!;
    int chapterId, index;

    public void SetData(UIChapterChest panel, int chapterId, int index)
    {
        (this.panel, this.chapterId, this.index) = (panel, chapterId, index);
        // The same table and index decide in UIChapterChestItem.Refresh when this chest opens.
        Utils.SetLang(txtBox, "tansuodub", Constants.CHAPTER_CHEST_PROGRESS[index].ToString(CultureInfo.InvariantCulture));
    }

    public override void OnClickBox()
    {
        if (!panel.isOpen) return;
        if (state == ERewardState.CanGet) ChapterManager.Instance.SetChapterChestState(chapterId, index);
        if (state != ERewardState.Lock) return;
        AudioMgr.Instance.PlaySound("ui_tips");
        panel.OnChestView(chapterId, index, transCenter.Position);
    }
}
