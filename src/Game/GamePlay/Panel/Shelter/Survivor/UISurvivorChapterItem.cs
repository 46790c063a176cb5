using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One chapter of the album.</summary>
public sealed class UISurvivorChapterItem : UIItemBase
{
    [Child] SceneObject goLock = null!, goUnlock = null!, goUnSelect = null!, goSelect = null!, goRed = null!;
    [Child] Text txtChapter = null!;
    MButton btnItem = null!;
    UISurvivorPanel panel = null!;
    int chapterId;

    public override void Awake()
    {
        btnItem = uiObj!.Get<MButton>()!;
        btnItem.Clicked = () => panel.OnChapterSelect(chapterId);
    }

    public void SetChapterId(UISurvivorPanel panel, int chapterId)
    {
        (this.panel, this.chapterId) = (panel, chapterId);
        Utils.SetLang(txtChapter, "mapName", chapterId.ToString(CultureInfo.InvariantCulture));
        Refresh();
    }

    public override void Refresh()
    {
        bool isUnlock = ChapterManager.Instance.ChapterId >= chapterId, isSelected = chapterId == panel.CurChapterId;
        btnItem.Interactable = isUnlock;
        goLock.SetActive(!isUnlock);
        goUnlock.SetActive(isUnlock);
        goSelect.SetActive(isSelected);
        goUnSelect.SetActive(!isSelected);
        goRed.SetActive(isUnlock && SurvivorManager.Instance.IsChapterRed(chapterId));
    }
}
