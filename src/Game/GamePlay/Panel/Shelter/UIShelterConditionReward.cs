using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The day's next present, and what it takes: time in the game, a video, or money.</summary>
public sealed class UIShelterConditionReward : UIItemBase
{
    /// <summary>What a present takes, as its row has it.</summary>
    const int ForTime = 0, ForVideo = 1, ForMoney = 2;

    [Child] Text txtTime = null!, txtCost = null!;
    [Child] SceneObject timeTittle = null!, rvTittle = null!, exchangeTittle = null!, goRed = null!;
    [Child] UIImageItem imgCost = null!;
    [Child] UICommonItem rewardItem = null!;
    [Child] MButton goRoot = null!;
    ShelterConditionReward.Data? reward;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UIShelterConditionRewardChanged] = OnChange };

    static ShelterManager Manager => ShelterManager.Instance;

    public override void Awake()
    {
        BindClick(goRoot, OnClick);
        rewardItem.SetCallBack(0, (_, _) => OnClickPicture());
        StartLoopTimer(1, RefreshTime);
    }

    public override void Refresh()
    {
        reward = Manager.GetCurShelterConditionReward();
        SetActive(reward != null);
        if (reward == null) return;
        timeTittle.SetActive(reward.Type == ForTime);
        rvTittle.SetActive(reward.Type == ForVideo);
        exchangeTittle.SetActive(reward.Type == ForMoney);
        if (reward.Type == ForVideo) SDKManager.PreLoadVideoReward(ERewardVideoType.ShelterConditionReward);
        if (reward.Type == ForMoney)
        {
            txtCost.Content = reward.CostMoney.y.ToString(CultureInfo.InvariantCulture);
            imgCost.SetImage(MoneyConfig.Get(reward.CostMoney.x)!.Icon, false);
        }
        rewardItem.Show(new(reward.Reward), openDetail: false);
        goRed.SetActive(Manager.CheckCurConditionRewardRedPoint());
        RefreshTime();
    }

    void RefreshTime()
    {
        if (reward is not { Type: ForTime }) return;
        int left = (int)(reward.OnlineTime - Manager.OnlineTime);
        txtTime.Content = left > 0 ? Utils.FormatLanguage("timeDesc1", TimeUtils.ToCustomTimeFormat(left)) : Utils.GetLanguage("timeDesc2");
        goRed.SetActive(Manager.CheckCurConditionRewardRedPoint());
    }

    void OnClick()
    {
        if (reward == null) return;
        if (reward.Type == ForMoney) Buy(reward);
        else if (!Manager.CheckCurConditionReward()) AudioMgr.Instance.PlaySound("ui_error");
        else if (reward.Type == ForTime) Manager.GetConditionReward();
        else SDKManager.ShowRewardVideo(OnWatched, ERewardVideoType.ShelterConditionReward);
    }

    /// <summary>Behind the red mark the picture is a part of the button; without it, it explains what there will be.</summary>
    void OnClickPicture()
    {
        if (Manager.CheckCurConditionRewardRedPoint()) OnClick();
        else if (reward != null) UIMoneyInfo.Show(reward.Reward.x, canJump: false);
    }

    /// <summary>Midnight may have come during the video, and another present with it.</summary>
    void OnWatched(bool isWatched)
    {
        if (isWatched && Manager.GetCurShelterConditionReward() is { Type: ForVideo }) Manager.GetConditionReward();
    }

    static void Buy(ShelterConditionReward.Data present)
    {
        string goods = MoneyManager.GetGoodsName(present.Reward.x, present.Reward.y);
        if (!MoneyManager.Pay(GetPrice, goods, ItemTransactionPlacement.shelter_condition_reward, Manager.GetConditionReward))
            UITip.NoEnoughMoney(present.CostMoney.x, true);

        MoneyData? GetPrice() => Manager.GetCurShelterConditionReward() == present ? new(present.CostMoney) : null;
    }

    void OnChange(object[] args) => Refresh();
}
