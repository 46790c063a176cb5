/*
 * Hands out power in three ways: for a watched video, for gems, and as supplies that fall due at
 * fixed hours. PowerManager holds the counters and the waiting supplies, and OnChange draws the
 * offers from it, first from OnOpen and then whenever PowerExchangeChanged or MoneyChanged comes
 * in. The video and the purchase therefore change the manager first and announce
 * PowerExchangeChanged last, without touching the texts themselves.
 */
using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>More power: for a video, for gems, and what is free at fixed hours of the day.</summary>
public sealed class UIPowerExchange : UIPanelBase
{
    /// <summary>The next supply, then those that wait for the player.</summary>
    readonly List<long> supplyTimeList = [];
    [Child] UITopMoneyItem goGem = null!;
    [Child] Text txtVideoGet = null!, txtVideoTimes = null!, txtBuyGet = null!, txtBuyTimes = null!, txtBuyCost = null!, txtSupply = null!;
    [Child] UILoopScrollLogic<UIPowerSupplyItem> goSupplyLoop = null!;
    [Child] MButton btnClose = null!, btnGem = null!, btnVideo = null!, btnBuy = null!, btnSupply = null!;

    public override string PrefabPath => "Power/UIPowerExchange";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.PowerExchangeChanged] = OnChange,
        [MessageConst.MoneyChanged] = OnChange,
    };

    static PowerManager Power => PowerManager.Instance;

    public override void Awake()
    {
        BindClick(btnVideo, OnClickVideo);
        BindClick(btnBuy, OnClickBuy);
        BindClick(btnClose, CloseSelfPanel);
        BindClick(btnGem, () => OpenPanel<UIStoreDiamond>());
        BindClick(btnSupply, Power.SupplyClaimAll);
    }

    public override void OnOpen(object[] args)
    {
        goGem.SetMoneyType((int)MoneyType.Gem);
        // Index 0 holds the supply still to come, so its cell can't be claimed; from index 1 on
        // the supplies wait.
        goSupplyLoop.SetLoadCellFunc((item, index) => item.SetData(supplyTimeList[index], index > 0));
        txtVideoGet.Content = $"x{Constants.POWER_EXCHANGE_VIDEO_GET}";
        txtBuyGet.Content = $"x{Constants.POWER_EXCHANGE_BUY_GET}";
        SDKManager.PreLoadVideoReward(ERewardVideoType.PowerExchange);
        OnChange(args);
    }

    public override void OnClose() { }

    void OnChange(object[] args)
    {
        ShowOffer(btnVideo, txtVideoTimes, Constants.POWER_EXCHANGE_VIDEO_MAX - Power.VideoGetTimes);
        ShowOffer(btnBuy, txtBuyTimes, Power.BuyRemainTimes);
        txtBuyCost.Content = Text(Power.GetBuyNeedGem());
        ShowSupplies();
    }

    void ShowSupplies()
    {
        int[] hours = Constants.POWER_SUPPLY_HOURS;
        DateTime now = Utils.GetTimeNow();
        // Finds the first hour later than the present one, which needs the hours in rising order.
        // With hours 8 and 12, at 9:30 it gives 12:00 today; at 12:30 nothing is above 12, so -1
        // leads to 8:00 tomorrow.
        int next = Array.FindIndex(hours, hour => hour > now.Hour);
        supplyTimeList.Clear();
        supplyTimeList.Add(Utils.ToSeconds(next < 0 ? now.Date.AddDays(1).AddHours(hours[0]) : now.Date.AddHours(hours[next])));
        supplyTimeList.AddRange(Power.SupplyTimeList);
        // Shows how many wait out of the most that can: 3 hours a day kept for 2 days would make
        // 6.
        Utils.SetLang(txtSupply, "UIPowerExchangeS2", Text(Power.SupplyTimeList.Count), Text(hours.Length * Constants.POWER_SUPPLY_REMOVE_DAYS));
        btnSupply.UpdateGray(Power.SupplyTimeList.Count == 0);
        goSupplyLoop.Comp.TotalCount = supplyTimeList.Count;
        goSupplyLoop.Comp.RefreshCells();
    }

    static void OnClickVideo()
    {
        if (Power.VideoGetTimes < Constants.POWER_EXCHANGE_VIDEO_MAX) SDKManager.ShowRewardVideo(OnVideo, ERewardVideoType.PowerExchange);
    }

    static void OnVideo(bool isWatched)
    {
        // The count is checked again, since it may have changed between the click and the end of
        // the video.
        if (!isWatched || Power.VideoGetTimes >= Constants.POWER_EXCHANGE_VIDEO_MAX) return;
        Power.VideoGetTimes++;
        Power.PowerAdd(Constants.POWER_EXCHANGE_VIDEO_GET, false);
        MessageCenter.Announce(MessageConst.PowerExchangeChanged);
    }

    static void OnClickBuy()
    {
        string goods = MoneyManager.GetGoodsName((int)MoneyType.Power, Constants.POWER_EXCHANGE_BUY_GET);
        // The price is handed over as a function, which gives null once no purchase remains.
        if (!MoneyManager.Pay(GetPrice, goods, ItemTransactionPlacement.power_exchange, Buy)) UITip.NoEnoughMoney((int)MoneyType.Gem, true);

        static MoneyData? GetPrice() => Power.BuyRemainTimes > 0 ? new(MoneyType.Gem, Power.GetBuyNeedGem()) : null;
    }

    static void Buy()
    {
        Power.BuyTimes++;
        Power.BuyRemainTimes--;
        Power.PowerAdd(Constants.POWER_EXCHANGE_BUY_GET, false);
        MessageCenter.Announce(MessageConst.PowerExchangeChanged);
    }

    static void ShowOffer(MButton button, Text times, int left)
    {
        Utils.SetLang(times, "UIEdit6b", Text(left));
        button.Allow(left > 0);
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
