using System.Globalization;
using ConfigData;
using Engine.Animation;
using Engine.Tweens;
using Engine.UI;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

// The chapter that the player looks at: its house, its name, and whether he may play it.
public sealed partial class UIMain
{
    /// <summary>The text for somebody who has rescued everybody when an update brings a chapter: he still has to win once.</summary>
    const string FinishAgain = "ChapterFinishAgain";

    [Child] Text txtLevel = null!, txtLevelName = null!, txtLockTip = null!, txtTips = null!;
    [Child] SceneObject goCanPlay = null!, goNoPlay = null!, goCostPower = null!, goLevel = null!, goTips = null!, goChapter1Tips = null!;
    [Child("goChapterRoot")] SceneObject transChapterRoot = null!;
    [Child] Animator AnimFinger = null!;
    SceneObject? map;

    public void ChapterChange(int chapterId)
    {
        ChapterManager.Instance.ViewChapter = chapterId;
        RefreshLevel();
        btnGift3D.Refresh();
    }

    public void RefreshLevel()
    {
        int shown = ChapterManager.Instance.ViewChapter, current = ChapterManager.Instance.ChapterId, last = Constants.CHAPTER_MAX;
        Utils.SetLang(txtLevel, "mapName", Text(shown));
        goLevel.SetActive(shown > 0); // the first battle has a name, and no number
        ShowMap(shown);
        btnLeft.Owner.SetActive(shown > 1);
        btnRight.Owner.SetActive(shown < last && shown <= current && shown > 0);
        btnSurvivor.Refresh();
        btnChapterChest.Refresh();
        bool showsFinger = shown == 1 && current == 1 && GuideMgr.Instance.IsFinish(GuideConst.GuideId.Shelter);
        goChapter1Tips.SetActive(showsFinger);
        if (showsFinger) AnimFinger.Play("click");

        bool isLocked = shown > current;
        ShowCanPlay(!isLocked);
        goTips.SetActive(false);
        if (isLocked) Utils.SetLang(txtLockTip, MissingFor(shown) > 0 ? "RescueDesc" : FinishAgain, Text(current), Text(MissingFor(shown)));
        else if (shown < last)
        {
            if (MissingFor(shown + 1) > 0) Utils.SetLang(txtTips, "Guide8", Text(MissingFor(shown + 1)), Text(current + 1));
            else Utils.SetLang(txtTips, FinishAgain, Text(current));
            goTips.SetActive(shown == current && shown != 0 && ChapterManager.Instance.GetChapterExtractionArriveCount(shown) > 0);
        }
    }

    /// <summary>Says what opens a chapter that is still locked.</summary>
    public static void TellLock(int chapter)
    {
        AudioMgr.Instance.PlaySound("ui_error");
        UITip.Show(Utils.FormatLanguage(MissingFor(chapter) > 0 ? "RescueDesc" : FinishAgain, ChapterManager.Instance.ChapterId, MissingFor(chapter)));
    }

    public void OnClickLeft()
    {
        if (ChapterManager.Instance.ViewChapter > 0) Turn(-1);
    }

    public void OnClickRight()
    {
        if (ChapterManager.Instance.ViewChapter < Constants.CHAPTER_MAX) Turn(1);
    }

    void Turn(int step)
    {
        ChapterManager.Instance.ViewChapter += step;
        RefreshLevel();
        AudioMgr.Instance.PlaySound("ui_select");
        if (map == null) return;
        map.LocalScale = new(0.9f);
        Tween.Scale(map, 1, 0.25f).Ease(Ease.OutBack);
    }

    void ShowMap(int chapter)
    {
        ReleaseMap();
        if (PowerManager.GetChapterProperty(chapter) is not { } row || MapConfig.Get(row.MapConfigId) is not { } config) return;
        Utils.SetLang(txtLevelName, config.Name!);
        map = PoolManager.Get(config.UIMap!, EPoolType.Main);
        map?.SetParent(transChapterRoot, false);
    }

    /// <summary>The picture belongs to its pool and must not end with the lobby.</summary>
    void ReleaseMap()
    {
        if (map != null) Tween.Kill(map);
        PoolManager.Release(map);
        map = null;
    }

    void ShowCanPlay(bool canPlay)
    {
        btnPlay.UpdateGray(!canPlay);
        txtLockTip.Owner.SetActive(!canPlay);
        goCostPower.SetActive(canPlay);
        goCanPlay.SetActive(canPlay);
        goNoPlay.SetActive(!canPlay);
    }

    /// <summary>The survivors of the newest open chapter who are still missing to open this one.</summary>
    static int MissingFor(int chapter) =>
        (PowerManager.GetChapterProperty(chapter) is { } row ? ExcelUtils.GetUnlockSurvivorNum(row) : 0)
        - SurvivorManager.Instance.GetChapterSavedCount(ChapterManager.Instance.ChapterId);

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
