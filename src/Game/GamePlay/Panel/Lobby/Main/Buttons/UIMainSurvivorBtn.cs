namespace GamePlay.Panel;

/// <summary>The survivors, with how many of the shown chapter's are rescued.</summary>
public sealed class UIMainSurvivorBtn : UIMainBtn
{
    public override void Refresh()
    {
        base.Refresh();
        (int rescued, int total) = SurvivorManager.Instance.GetChapterUnlockCount(chapterManager.ViewChapter);
        ShowText(Utils.FormatLanguage("FuncSurvivor2", $"<color=#00FF00>{rescued}</color>/{total}"));
    }
}
