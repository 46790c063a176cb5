using ConfigData;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The card with all the comforts, for a month or for good. Who had the first gets the second cheaper.</summary>
public sealed class UISupremeCardItem : UIItemBase
{
    const EPrivilegeCardType monthType = EPrivilegeCardType.Month, lifeType = EPrivilegeCardType.LifeTime, lifeDiscountType = EPrivilegeCardType.LifeTimeDiscount;

    [Child] SceneObject go_got = null!, go_buy = null!, go_nobuy = null!, btnMonthGet = null!;
    [Child] Text txt_monthTime = null!, txt_monthPrice = null!, txt_lifePrice = null!, txt_fullTime = null!, txt_effects = null!, txt_lifeEffects = null!;
    [Child] UIItemGroupLogic<UICommonItem> everyDayItems = null!, monthItems = null!, lifeItems = null!;
    [Child] MButton btnLife = null!, btnMonth = null!, btnGet = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CardChange] = OnCardChange };

    static PurchaseManager Purchases => PurchaseManager.Instance;
    static VipCard.Data Month => VipCard.Get(monthType)!;
    static VipCard.Data Life => VipCard.Get(Purchases.CheckCardOpened(monthType) ? lifeDiscountType : lifeType)!;

    public override void Awake()
    {
        BindClick(btnMonth, static () => PurchaseManager.BuyCard(Month));
        BindClick(btnLife, static () => PurchaseManager.BuyCard(Life));
        BindClick(btnGet, () =>
        {
            UICardReward.Claim(monthType, ItemTransactionPlacement.superme_daily_reward, lifeDiscountType, lifeType);
            Init();
        });
    }

    public void Init()
    {
        bool isForGood = Purchases.CheckLifeSupremeOpen(), isMonth = Purchases.CheckCardOpen(monthType);
        go_buy.SetActive(!isForGood);
        go_nobuy.SetActive(isForGood);
        if (!isForGood) ShowOffers(isMonth);
        ShowEffects();
        bool canClaim = Array.Exists((EPrivilegeCardType[])[monthType, lifeType, lifeDiscountType], Purchases.CheckPrivilegeCardEveryDayReward);
        btnGet.Owner.SetActive((isForGood || isMonth) && canClaim);
        go_got.SetActive((isForGood || isMonth) && !canClaim);
        UICommonItem.Show(everyDayItems, PurchaseManager.GetVipCardEveryDayReward(monthType));
    }

    void ShowEffects()
    {
        txt_effects.Content = Lines(
            ("SupremeCardEffect1", Constants.REVIVE_NUM_BY_MONTH_CARD),
            ("SupremeCardEffect2", Constants.POWER_AUTO_ADD_MONTH_CARD_EXTRA_MAX),
            ("SupremeCardEffect3", Percent(Constants.PATROL_MONTH_CARD_MAX_HOUR_RATIO)),
            ("SupremeCardEffect4", Percent(Constants.PATROL_LIFT_TIME_CARD_REWARD_RATIO)),
            ("SupremeCardEffect5", Percent(-Constants.LIFE_SUPREME_SEARCH_SPEED_DELTA)));
        txt_lifeEffects.Content = Lines(("SupremeCardEffect6", Constants.LIFE_SUPREME_BATTLE_SPEEDS[^1]), ("SupremeCardEffect7", BattleData.SUPREME_BAG_ROWS));

        static float Percent(float part) => MathF.Round(part * 100);
        static string Lines(params (string Key, float Number)[] effects) =>
            string.Join('\n', effects.Select(static effect => "• " + Utils.FormatLanguage(effect.Key, effect.Number)));
    }

    void ShowOffers(bool isMonth)
    {
        foreach (VipCard.Data card in (VipCard.Data[])[Life, Month]) SDKManager.TrackPurchaseShow(card.ProductId!, PurchaseType.VIPCard);
        txt_lifePrice.Content = SDKManager.GetLocalizedProductPrice(Life.ProductId!);
        txt_monthPrice.Content = SDKManager.GetLocalizedProductPrice(Month.ProductId!);
        btnMonth.Owner.SetActive(!isMonth);
        btnMonthGet.SetActive(isMonth);
        txt_monthTime.Owner.SetActive(isMonth);
        if (isMonth) txt_monthTime.Content = UICardReward.DaysLeft("SupremeCardItem3", monthType);
        txt_fullTime.Content = Utils.FormatLanguage("UIVipCardItemScript2", Month.Limit);
        UICommonItem.Show(monthItems, PurchaseManager.GetVipCardOpenReward(Month));
        UICommonItem.Show(lifeItems, PurchaseManager.GetVipCardOpenReward(Life));
    }

    void OnCardChange(object[] args) => Init();
}
