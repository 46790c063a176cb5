/*
 * Draws one chapter cell as locked or open, selected or not, with a red mark for waiting rewards;
 * a click selects an open chapter on the panel and explains the lock otherwise.
 */
using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One chapter of the album.</summary>
public sealed class UISurvivorChapterItem : UIItemBase
{
    [Child] SceneObject goLock = null!, goUnlock = null!, goUnSelect = null!, goSelect = null!, goRed = null!;
    [Child] Text txtChapter = null!;
    UISurvivorPanel panel = null!;
    int chapterId;

    /// <summary>
    /// Having reached chapter 3 opens 1 to 3, while 4 stays locked.
    /// </summary>
    bool IsUnlock => ChapterManager.Instance.ChapterId >= chapterId;

    public override void Awake()
    {
        uiObj!.Get<MButton>()!.Clicked = () =>
        {
            if (IsUnlock) panel.OnChapterSelect(chapterId);
            else UIMain.TellLock(chapterId);
        };
    }

    public void SetChapterId(UISurvivorPanel panel, int chapterId)
    {
        (this.panel, this.chapterId) = (panel, chapterId);
        Utils.SetLang(txtChapter, "mapName", chapterId.ToString(CultureInfo.InvariantCulture));
        Refresh();
    }

    /// <summary>
    /// Reads the panel's current chapter, so SetChapterId has to come first.
    /// </summary>
    public override void Refresh()
    {
        bool isSelected = chapterId == panel.CurChapterId;
        goLock.SetActive(!IsUnlock);
        goUnlock.SetActive(IsUnlock);
        goSelect.SetActive(isSelected);
        goUnSelect.SetActive(!isSelected);
        goRed.SetActive(IsUnlock && SurvivorManager.Instance.IsChapterRed(chapterId));
    }
}
