using System.Globalization;
using ConfigData;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>An album of those who wait in a chapter: who they are once they are rescued, and what they have for the player.</summary>
public sealed class UISurvivorPanel : UIPanelBase
{
    /// <summary>The chapter's chest is the large one.</summary>
    const int ChapterBox = 2;

    readonly List<UISurvivorItem> survivorItemList = [];
    [Child] UITop goTop = null!;
    [Child] UISurvivorInfo goInfo = null!;
    [Child] UIItemGroupLogic<UISurvivorItem> goSurvivorGroup = null!;
    [Child] Slider sldProgress = null!;
    [Child] Text txtProgress = null!;
    [Child] UISurvivorProgressBox goRewardBox = null!;
    [Child] UISurvivorChapterRoot goChapter = null!;
    int selectSurvivorId;

    public override string PrefabPath => "Survivor/UISurvivorPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    /// <summary>The chapter that is shown.</summary>
    public int CurChapterId { get; private set; }

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.SurvivorClaim] = OnSurvivorClaim };

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold, MoneyType.Survivor]);
        CurChapterId = Math.Clamp(ChapterManager.Instance.ViewChapter, 1, Math.Max(ChapterManager.Instance.ChapterId, 1));
        goChapter.Init(this);
        RefreshChapter(true);
    }

    public override void OnClose() { }

    public void OnChapterSelect(int chapterId)
    {
        if (chapterId == CurChapterId) return;
        CurChapterId = chapterId;
        RefreshChapter(true);
    }

    public void OnSurvivorSelect(int selectId)
    {
        if (selectId == selectSurvivorId) return;
        selectSurvivorId = selectId;
        foreach (UISurvivorItem item in survivorItemList) item.SetSelect(selectId);
        goInfo.SetSurvivor(selectId);
    }

    /// <param name="changeChapter">Other people: the first of them is chosen.</param>
    public void RefreshChapter(bool changeChapter)
    {
        List<Survivor.Data> survivors = [.. SurvivorManager.GetChapterSurvivorList(CurChapterId).OrderBy(static row => row.Diff).ThenBy(static row => row.ID)];
        if (changeChapter && survivors is [var first, ..])
        {
            selectSurvivorId = first.ID;
            goInfo.SetSurvivor(first.ID);
        }
        survivorItemList.Clear();
        goSurvivorGroup.ClearAllItem();
        foreach (Survivor.Data row in survivors)
        {
            UISurvivorItem item = goSurvivorGroup.AddItem();
            item.SetData(this, row);
            item.SetSelect(selectSurvivorId);
            survivorItemList.Add(item);
        }
        (int rescued, int total) = SurvivorManager.Instance.GetChapterUnlockCount(CurChapterId);
        Utils.SetLang(txtProgress, "UISurvivor3", rescued.ToString(CultureInfo.InvariantCulture));
        bool isClaimed = SurvivorManager.Instance.GetChapterState(CurChapterId), isWhole = rescued >= total;
        sldProgress.Value = isClaimed || isWhole ? 1 : rescued / (float)total;
        goRewardBox.chapterId = CurChapterId;
        goRewardBox.SetState(ChapterBox, isClaimed ? ERewardState.Got : isWhole ? ERewardState.CanGet : ERewardState.Lock);
        goChapter.RefreshAll();
    }

    void OnSurvivorClaim(object[] args) => RefreshChapter(false);
}
