using ConfigData;
using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>A card: to buy, to renew, or with the reward of the day.</summary>
public sealed class UIVipCardItem : UIItemBase
{
    [Child] Text txtName = null!, txtExpireTime = null!, txtFullTime = null!, txtOpen = null!, txtMul = null!, txtPrice = null!, txtReprice = null!, txtBtnContent = null!;
    [Child] SceneObject goMul = null!, goActive = null!;
    [Child] UIItemGroupLogic<UICommonItem> openItems = null!, everyDayItems = null!;
    [Child] MButton goBuy = null!, goRenew = null!, goGet = null!;
    EPrivilegeCardType type;
    VipCard.Data? card;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CardChange] = OnCardChange };

    static PurchaseManager Purchases => PurchaseManager.Instance;

    public override void Awake()
    {
        BindClick(goBuy, () => PurchaseManager.BuyCard(card!));
        BindClick(goRenew, () => PurchaseManager.BuyCard(card!));
        BindClick(goGet, () =>
        {
            UICardReward.Claim(type, ItemTransactionPlacement.noads_daily_reward);
            Init(type);
        });
    }

    public void Init(EPrivilegeCardType type)
    {
        this.type = type;
        card = VipCard.Get(type)!;
        bool isActive = Purchases.CheckCardOpen(type), isTimed = card.Limit > 0, isOver = !isActive && isTimed && Purchases.CheckCardOpened(type);
        txtName.Content = Utils.GetLanguage(card.Name!);
        txtMul.Content = ExcelUtils.Figure($"{card.Value}%");
        goMul.SetActive(!isActive);
        goActive.SetActive(isActive);
        openItems.SetActive(!isActive);
        txtOpen.Content = Utils.GetLanguage(isActive ? "UIVipCardItemScript1" : "SupremeCardItem2");
        txtExpireTime.Owner.SetActive(isActive && isTimed);
        if (isActive && isTimed) txtExpireTime.Content = UICardReward.DaysLeft("SupremeCardItem3", type);
        txtFullTime.Owner.SetActive(!isActive || !isTimed);
        txtFullTime.Content = TermOf(card);
        goGet.Owner.SetActive(isActive);
        goBuy.Owner.SetActive(!isActive && !isOver);
        goRenew.Owner.SetActive(isOver);
        if (isActive) UICardReward.ShowClaim(goGet, txtBtnContent, Purchases.CheckPrivilegeCardEveryDayReward(type));
        else txtPrice.Content = txtReprice.Content = SDKManager.GetLocalizedProductPrice(card.ProductId!);
        if (goBuy.Owner.IsOn) SDKManager.TrackPurchaseShow(card.ProductId!, PurchaseType.VIPCard);
        UICommonItem.Show(openItems, PurchaseManager.GetVipCardOpenReward(card));
        UICommonItem.Show(everyDayItems, PurchaseManager.GetVipCardEveryDayReward(type));
        Layout.Now();
    }

    /// <summary>Says for how long one has a card.</summary>
    public static string TermOf(VipCard.Data card) =>
        card.Limit > 0 ? Utils.FormatLanguage("UIVipCardItemScript2", card.Limit) : Utils.GetLanguage("CardForGood");

    void OnCardChange(object[] args)
    {
        if (card != null) Init(type);
    }
}
