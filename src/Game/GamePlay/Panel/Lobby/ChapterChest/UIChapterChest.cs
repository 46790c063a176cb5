/*
 * Lists the chapters up to the player's current one and lets him choose one to go to. OnOpen sets
 * the cell loader, the selection and the count, then fills the list. Items call back into
 * OnSelectChapter and their chests into OnChestView, while a ChapterChestClaim message redraws the
 * items. ToChapterId holds the selection, which each item compares with its own chapter.
 */
using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The chapters that the player has reached, each with its map, his progress and three chests.</summary>
public sealed class UIChapterChest : UIPanelBase
{
    /// <summary>How far above a chest its contents show.</summary>
    const float PopupOffset = 40;

    [Child] UITop goTop = null!;
    [Child] UILoopScrollLogic<UIChapterChestItem> goScrollChapter = null!;
    [Child] Text txtToChapter = null!;
    [Child] MButton btnToChapter = null!;

    public override string PrefabPath => "ChapterChest/UIChapterChest";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    /// <summary>The chosen chapter.</summary>
    public int ToChapterId { get; private set; }

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChapterChestClaim] = RefreshItems };

    public override void Awake() => BindClick(btnToChapter, OnClickToChapter);

    public override void OnOpen(object[] args)
    {
        ChapterManager chapters = ChapterManager.Instance;
        goTop.Init([MoneyType.Gem, MoneyType.Gold]);
        // Cells count from 0 and chapters from 1, so cell 0 shows chapter 1. Set first, because
        // selecting a chapter below already refreshes the list.
        goScrollChapter.SetLoadCellFunc((item, index) => item.SetData(this, index + 1));
        // A ViewChapter of -1 stands for no choice, and the current chapter is selected instead.
        OnSelectChapter(chapters.ViewChapter == -1 ? chapters.ChapterId : chapters.ViewChapter);
        goScrollChapter.Comp.TotalCount = chapters.ChapterId;
        // A chapter number, or 0 or less if there is none to claim; chapter 3 makes the list start
        // at cell 2.
        int claimable = chapters.GetChestCanClaimChapter();
        // Without a full chest the list begins at its end.
        goScrollChapter.Comp.Refill(claimable > 0 ? claimable - 1 : chapters.ChapterId);
    }

    public override void OnClose() { }

    public void OnSelectChapter(int chapterId)
    {
        ToChapterId = chapterId;
        Utils.SetLang(txtToChapter, "UIStageChest1", chapterId.ToString(CultureInfo.InvariantCulture));
        // Moves the selection mark, as the items read ToChapterId when they redraw.
        goScrollChapter.Refresh();
    }

    /// <summary>Shows what is in a chest.</summary>
    public void OnChestView(int chapterId, int index, Vector2 position)
    {
        (int[] ids, int[] nums) = ChapterManager.GetChestReward(chapterId, index);
        OpenPanel<UIRewardPopup>(new UIRewardPopup.OpenData { rewardIds = ids, rewardNum = nums, pos = position, targetOffsetY = PopupOffset });
    }

    void RefreshItems(object[] args) => goScrollChapter.Refresh();

    void OnClickToChapter()
    {
        // Choosing an item changes only this panel; the choice is announced here, before the panel
        // closes.
        MessageCenter.Broadcast(MessageConst.ChapterChange, [ToChapterId]);
        CloseSelfPanel();
    }
}
