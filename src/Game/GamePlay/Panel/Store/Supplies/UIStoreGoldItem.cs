using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Gold for nothing, for a video or for something of the game.</summary>
public sealed class UIStoreGoldItem : UIItemBase
{
    [Child] Text txtName = null!, txtLimit = null!, txtOff = null!;
    [Child] UIImageItem imgIcon = null!;
    [Child("btnBuy")] UIPriceItem price = null!;
    [Child] SceneObject btnSoldOut = null!, goOff = null!, goRed = null!;
    [Child] MButton btnBuy = null!, btnFree = null!, btnAD = null!;
    GoldStore.Data data = null!;

    static ShopManager Shop => ShopManager.Instance;

    public override void Awake()
    {
        BindClick(btnBuy, Buy);
        BindClick(btnFree, Buy);
        BindClick(btnAD, () => SDKManager.ShowRewardVideo(OnVideo, ERewardVideoType.GoldStore));
    }

    public void SetData(GoldStore.Data data)
    {
        this.data = data;
        txtName.Content = string.Create(LocalizationManager.Numbers, $"x{data.GoldNum:N0}"); // the shelf says of what
        imgIcon.SetImage(data.Icon, true);
        goOff.SetActive(!string.IsNullOrEmpty(data.Off));
        txtOff.Content = ExcelUtils.Figure(data.Off);
        if (data.Type == EBuyType.Money) price.Show(data.CostId, data.CostNum);
        Refresh();
    }

    public override void Refresh()
    {
        int remain = data.Limit - Shop.GetGoldBuyCount(data.Id);
        bool isGift = data.Type is EBuyType.Free or EBuyType.Ad;
        price.SetActive(data.Type == EBuyType.Money);
        btnFree.Owner.SetActive(data.Type == EBuyType.Free && remain > 0);
        btnAD.Owner.SetActive(data.Type == EBuyType.Ad && remain > 0);
        btnSoldOut.SetActive(isGift && remain < 1);
        goRed.SetActive(btnFree.Owner.IsOn);
        txtLimit.Owner.SetActive(isGift);
        txtLimit.Content = Utils.FormatLanguage("StoreLeftToday", Math.Max(remain, 0));
        if (btnAD.Owner.IsOn) SDKManager.PreLoadVideoReward(ERewardVideoType.GoldStore);
    }

    void Buy()
    {
        if (!Shop.BuyGoldItem(data.Id)) UITip.NoEnoughMoney(data.CostId, true);
    }

    void OnVideo(bool isWatched)
    {
        if (isWatched) Buy();
    }
}
