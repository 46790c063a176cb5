using Engine.Animation;
using Engine.UI;

namespace GamePlay.Panel;

// Quick patrols pay at once, for power. Some are free each day, some cost a video; with a card there is no limit, and several go at a time.
public sealed partial class UIPatrolPanel
{
    const string RatioImage = "Assets/Bundles/Texture/Game/UI/UISweep_Multiple/Multiple{0}.png";

    [Child] Text txtCount = null!, txtCost = null!, txtRatio = null!;
    [Child] UIImageItem imgRatio = null!;
    [Child] UIItemGroupLogic<UICommonItem> groupQuick = null!;
    [Child] Animator animRatio = null!;
    [Child] SceneObject goAd = null!, goRatio = null!, goGrayBtnMask = null!, goRed = null!;
    [Child] MButton btnRatio = null!, btnQuick = null!, btnAddCount = null!, goCard = null!;
    int curRatioIndex;

    static int PowerLeft => MoneyManager.Instance.GetMoneyNum(MoneyType.Power);

    /// <summary>The quick patrols of the day beyond the free ones. Below 0 it is how many free ones are left.</summary>
    static int VideoPatrols => Power.QuickPatrolTimes - Constants.QUICK_PATROL_NO_AD_MAX_TIMES;

    int Ratio => Constants.QUICK_PATROL_RATIOS[curRatioIndex];

    void FindQuickParts()
    {
        BindClick(btnQuick, OnClickQuick);
        BindClick(btnAddCount, () => OpenPanel<UISupremeCardPanel>());
        BindClick(goCard, () => OpenPanel<UISupremeCardPanel>());
        BindClick(btnRatio, OnClickRatio);
        // What the lobby's dot calls for.
        BindRed(EFunction.Patrol, goRed);
    }

    void ShowQuickCount()
    {
        int free = -VideoPatrols, videos = Math.Min(Constants.QUICK_PATROL_AD_MAX_TIMES - VideoPatrols, Constants.QUICK_PATROL_AD_MAX_TIMES);
        bool isUsedUp = !supremeOpen && videos <= 0, isForVideo = !supremeOpen && free <= 0 && !isUsedUp;
        if (supremeOpen || isUsedUp) Utils.SetLang(txtCount, "UIPatrol9");
        else if (isForVideo) Utils.SetLang(txtCount, "UIPatrol5", Text(videos), Text(Constants.QUICK_PATROL_AD_MAX_TIMES));
        else Utils.SetLang(txtCount, "UIPatrol4", Text(free), Text(Constants.QUICK_PATROL_NO_AD_MAX_TIMES));
        bool showsVideo = isForVideo && !SDKManager.CheckSkipAd(AdType.RewardVideo);
        if (showsVideo && !goAd.IsOn) SDKManager.PreLoadVideoReward(ERewardVideoType.QuickPatrol);
        goAd.SetActive(showsVideo);
        btnAddCount.Owner.SetActive(isUsedUp);
        goGrayBtnMask.SetActive(isUsedUp);
        btnQuick.Allow(!isUsedUp);
        goCard.Owner.SetActive(!supremeOpen);
        goRatio.SetActive(supremeOpen && CanPay(Constants.QUICK_PATROL_RATIOS[1]));
    }

    void ShowRatio()
    {
        txtRatio.Content = $"x{Ratio}";
        txtCost.Content = Text(Constants.QUICK_PATROL_COST_POWER * Ratio);
        imgRatio.SetImage(string.Format(RatioImage, curRatioIndex + 1), true);
        UICommonItem.Show(groupQuick, PowerManager.GetQuickReward(Chapter, Ratio));
    }

    /// <summary>Goes on by so many ratios, and back to the first where the power doesn't last.</summary>
    void StepRatio(int add)
    {
        curRatioIndex += add;
        if (curRatioIndex >= Constants.QUICK_PATROL_RATIOS.Length || !CanPay(Ratio)) curRatioIndex = 0;
        ShowRatio();
    }

    static bool CanPay(int ratio) => PowerLeft >= Math.Max(Constants.QUICK_PATROL_RATIO_POWER_LIMIT, Constants.QUICK_PATROL_COST_POWER * ratio);

    void OnClickRatio()
    {
        StepRatio(1);
        animRatio.Play("run");
    }

    void OnClickQuick()
    {
        int mul = Ratio;
        if (PowerLeft < Constants.QUICK_PATROL_COST_POWER) OpenPanel<UIPowerExchange>();
        else if (supremeOpen || VideoPatrols < 0) Patrol(mul, "free");
        else SDKManager.ShowRewardVideo(isWatched =>
        {
            if (isWatched) Patrol(mul, "RV");
        }, ERewardVideoType.QuickPatrol);
    }

    static void Patrol(int mul, string type)
    {
        Power.PatrolGetQuickReward(mul);
        SDKManager.CustomerEvent("blitz", new() { ["max_level"] = ChapterManager.Instance.ChapterId, ["type"] = type });
    }

    void OnQuickPatrol(object[] args)
    {
        ShowQuickCount();
        StepRatio(0);
    }

    void OnCountChanged(object[] args) => ShowQuickCount();
}
