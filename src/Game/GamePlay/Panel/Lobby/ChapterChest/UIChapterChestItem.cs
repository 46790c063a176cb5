/*
 * Shows one chapter's map, progress and chests in the scrolling list. SetData stores the chapter,
 * writes the texts, swaps the map and prepares the boxes, then calls Refresh for what can change
 * later: slider, selection mark and chest states. The map comes from PoolManager and is returned
 * when the chapter is set again or the item is destroyed.
 */
using System.Globalization;
using ConfigData;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>A chapter with its chests.</summary>
public sealed class UIChapterChestItem : UIItemBase
{
    [Child] SceneObject goSelect = null!;
    [Child("goMapRoot")] SceneObject transMapRoot = null!;
    [Child] Text txtChapter = null!, txtProgress = null!;
    [Child] Slider sldProgress = null!;
    [Child("goBox0", "goBox1", "goBox2")] UIChapterChestBox[] boxes = [];
    [Child] MButton btnItem = null!;
    UIChapterChest panel = null!;

    /// <summary>The chapter's map, borrowed from its pool.</summary>
    SceneObject? map;
    int chapterId;

    public override void Awake()
    {
        BindClick(btnItem, OnClickItem);
    }

    public void SetData(UIChapterChest panel, int chapterId)
    {
        (this.panel, this.chapterId) = (panel, chapterId);
        string progress = ChapterManager.Instance.GetChapterPassProgress(chapterId).ToString(CultureInfo.InvariantCulture);
        Utils.SetLang(txtChapter, "mapName", chapterId.ToString(CultureInfo.InvariantCulture));
        Utils.SetLang(txtProgress, "tansuodu", progress);
        ShowMap();
        // The boxes need their chapter and index before Refresh makes them claimable.
        for (int i = 0; i < boxes.Length; i++) boxes[i].SetData(panel, chapterId, i);
        Refresh();
    }

    public override void Refresh()
    {
        // A chapter without a row keeps its slider, selection mark and chests as they were.
        if (ConfigData.ChapterChest.Get(chapterId) is not { } row) return;
        int progress = ChapterManager.Instance.GetChapterPassProgress(chapterId);
        bool[] claimed = ChapterManager.Instance.GetChapterChestState(chapterId);
        // Progress is in percent and the slider takes a fraction: 45 becomes 0.45.
        sldProgress.Value = progress / 100f;
        goSelect.SetActive(panel.ToChapterId == chapterId);
        // The look is capped at the number of looks, which keeps SetState inside its table: a row
        // of type 2 gives looks 2, 3 and 3.
        for (int i = 0; i < boxes.Length; i++)
        {
            // Reaching the threshold exactly is enough, but a chapter beyond the player's current
            // one stays locked whatever its progress.
            bool isReached = chapterId <= ChapterManager.Instance.ChapterId && progress >= Constants.CHAPTER_CHEST_PROGRESS[i];
            // The later ones look dearer, as in the lobby.
            boxes[i].SetState(Math.Min(row.Type + i, UIChestBox.Looks), !isReached ? ERewardState.Lock : claimed[i] ? ERewardState.Got : ERewardState.CanGet);
        }
    }

    public override void Destroy() => PoolManager.Release(map);

    void ShowMap()
    {
        // The item may already hold another chapter's map. Clearing the field matters for the
        // early return below: otherwise Destroy would release the same map a second time.
        PoolManager.Release(map);
        map = null;
        if (ChapterTemplate.Get(ABConfig.chapter.GetChapterName(), chapterId) is not { } chapter || MapConfig.Get(chapter.MapConfigId)?.UIMap is not { } path)
            return;
        map = PoolManager.Get(path, EPoolType.Main);
        map?.SetParent(transMapRoot, false);
    }

    void OnClickItem()
    {
        AudioMgr.Instance.PlaySound("ui_select");
        panel.OnSelectChapter(chapterId);
    }
}
