using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A thing that a step of a pass gives. It shines while it can be claimed.</summary>
public class UIActivityFundRewardItem : UIItemBase
{
    [Child] SceneObject goMask = null!, goGot = null!, goRed = null!, goLock = null!, goLight = null!;
    [Child] MButton btn = null!;
    [Child] UIImageItem imgIcon = null!, imgQuality = null!;
    [Child] Text txtNum = null!;
    PassPoint.Data step = null!;
    int index;

    bool CanClaim =>
        LevelPassManager.IsReached(step) && PurchaseManager.Instance.CheckPassOpen(step.Type) && !LevelPassManager.Instance.CheckPassReward(step.Type, step.Id);

    public override void Awake()
    {
        BindClick(btn, OnGetReward);
    }

    /// <param name="step">The step that gives it.</param>
    /// <param name="index">Which of its rewards.</param>
    public void SetShow(PassPoint.Data step, int index)
    {
        (this.step, this.index) = (step, index);
        MoneyConfig.Data money = MoneyConfig.Get(step.Rewards[index].x)!;
        imgIcon.SetImage(money.Icon, false);
        imgQuality.SetImage(Constants.QUALITY_BG_DIC[money.Quality], false);
        txtNum.Content = $"x{step.Rewards[index].y}";
        Refresh();
    }

    public override void Refresh()
    {
        bool isClaimed = LevelPassManager.Instance.CheckPassReward(step.Type, step.Id);
        goMask.SetActive(isClaimed || !LevelPassManager.IsReached(step));
        goGot.SetActive(isClaimed);
        goLock.SetActive(!PurchaseManager.Instance.CheckPassOpen(step.Type));
        goRed.SetActive(CanClaim);
        goLight.SetActive(CanClaim);
    }

    /// <summary>What a step really gives.</summary>
    protected virtual CommonRewardData RewardOf(PassPoint.Data step) => new() { moneyList = CommonUtils.Int2ArrayToMoneyDataList(step.Rewards) };

    /// <summary>Gives all that the step brings, or tells what this is.</summary>
    void OnGetReward()
    {
        if (CanClaim) LevelPassManager.Instance.Claim(step, RewardOf(step));
        else UIMoneyInfo.Show(step.Rewards[index].x);
    }
}
