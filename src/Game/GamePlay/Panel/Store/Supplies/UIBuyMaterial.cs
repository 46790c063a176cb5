using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Asks how many of a thing the player wants. Whoever opens it takes the price and gives the goods.</summary>
public sealed class UIBuyMaterial : UIPanelBase
{
    public record BuyData
    {
        public int RewardId;
        public int RewardNum;
        public int CostId;
        public int CostNum;

        /// <summary>How often the player may still buy.</summary>
        public int Limit;

        /// <summary>Buys as many as are chosen. False when the player has too little.</summary>
        public required Func<int, bool> OnBuy;
    }

    [Child] UITopMoneyItem goGem = null!;
    [Child] UICommonItem goMaterial = null!;
    [Child] Text txtName = null!, txtLimit = null!, txtCount = null!;
    [Child("btnBuy")] UIPriceItem price = null!;
    [Child] MButton btnReduce = null!, btnAdd = null!, btnMin = null!, btnMax = null!, btnClick = null!, btnBuy = null!;
    BuyData data = null!;
    int count, remain;

    public override string PrefabPath => "Store/UIBuyMaterial";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.MoneyChanged] = OnMoneyChanged };

    public override void Awake()
    {
        BindClick(btnBuy, Buy);
        // Quick taps count here, each of them.
        btnReduce.Clicked = () => Choose(count - 1);
        btnAdd.Clicked = () => Choose(count + 1);
        btnMin.Clicked = () => Choose(1);
        btnMax.Clicked = () => Choose(remain);
        BindClick(btnClick, () => OpenPanel<UIStoreDiamond>());
    }

    public override void OnOpen(object[] args)
    {
        data = (BuyData)args[0];
        goGem.SetMoneyType(data.CostId);
        goMaterial.Show(new(data.RewardId, data.RewardNum));
        txtName.Content = MoneyManager.GetMoneyName(data.RewardId);
        remain = Math.Max(data.Limit, 0);
        txtLimit.Content = Utils.FormatLanguage("UIEdit6b", remain);
        Choose(1);
    }

    public override void OnClose() { }

    void Choose(int wanted)
    {
        count = Math.Clamp(wanted, Math.Min(remain, 1), remain);
        txtCount.Content = FrameUtils.FormatNumber(count);
        price.Show(data.CostId, $"x{FrameUtils.FormatNumber(data.CostNum * count)}");
        btnBuy.Allow(count > 0);
        btnReduce.Allow(count > 1);
        btnMin.Allow(count > 1);
        btnAdd.Allow(count < remain);
        btnMax.Allow(count < remain);
    }

    void Buy()
    {
        if (count <= 0 || remain < count || data.OnBuy(count)) return;
        if (data.CostId == (int)MoneyType.Gem) OpenPanel<UIStoreDiamond>();
        else UITip.NoEnoughMoney(data.CostId, true);
    }

    void OnMoneyChanged(object[] args) => Choose(count);
}
