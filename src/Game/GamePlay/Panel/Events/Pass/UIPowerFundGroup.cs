using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The fund for spent power, which has a level of its own and begins anew after some days.</summary>
public sealed class UIPowerFundGroup : UILevelPassGroup
{
    [Child] Text txt_lv = null!, txt_pro = null!, txt_remain = null!;
    [Child] Image slider_pro = null!;

    public override void Awake()
    {
        base.Awake();
        // A period may end before the player's eyes.
        StartLoopTimer(1, () =>
        {
            if (passIds.Count == 0) return;
            if (LevelPassManager.PowerFundEnd <= Utils.GetTimeNow()) Show(passIds);
            else ShowState();
        });
    }

    public override void Show(List<int> ids)
    {
        Passes.CheckPowerFundReset();
        base.Show(ids);
    }

    protected override void ShowState()
    {
        ChapterManager chapters = ChapterManager.Instance;
        int needed = LevelPassManager.GetPowerFundLevelUpExp();
        txt_lv.Content = FrameUtils.FormatNumber(chapters.PowerLv);
        slider_pro.FillAmount = chapters.PowerExp / (float)needed;
        txt_pro.Content = $"{chapters.PowerExp}/{needed}";
        txt_remain.Content = LevelPassManager.PowerFundEnd is { } end ? Utils.GetLanguage("UIRelicsStatusScript3") + TimeLeft(Utils.TimeUntil(end)) : "";
    }

    /// <summary>Whole days, and the last one by the hour.</summary>
    static string TimeLeft(TimeSpan left) =>
        left.Days > 0 ? Utils.FormatLanguage("UIVipCardItemScript2", Utils.FormatRemainTime(left)) : Utils.FormatTime(left);
}
