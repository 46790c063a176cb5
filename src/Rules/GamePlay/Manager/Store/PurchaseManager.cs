using ConfigData;

namespace GamePlay.Manager;

/// <summary>What the player has bought for money.</summary>
public sealed partial class PurchaseManager : SingletonMgr<PurchaseManager, SavePurchaseData>, IBaseMgr
{
    /// <summary>
    /// The most products that are remembered: more than anybody buys between two meetings of his devices, which may be a month apart, with a few
    /// offers each day.
    /// </summary>
    const int RememberedProducts = 100;

    /// <summary>
    /// The most payments that are remembered. One comes again when its delivery was cut off, or from another device's game, which may remember those
    /// from before the devices parted.
    /// </summary>
    const int RememberedPurchases = 2 * RememberedProducts;

    /// <summary>The cards whose daily rewards light the dot.</summary>
    static readonly EPrivilegeCardType[] DailyCards =
    [
        EPrivilegeCardType.EveryDay, EPrivilegeCardType.AvoidAd, EPrivilegeCardType.AvoidAdMonth, EPrivilegeCardType.Month, EPrivilegeCardType.LifeTime,
        EPrivilegeCardType.LifeTimeDiscount,
    ];

    Timer? cardTimer;

    /// <summary>The cards that worked when the timer last looked.</summary>
    readonly HashSet<EPrivilegeCardType> openCards = [];

    /// <summary>Consumable products that were bought, without restored ones.</summary>
    public int BuyConsumableProductCount
    {
        get => GetData().buyConsumableProductCount;
        set => Store(ref GetData().buyConsumableProductCount, value);
    }

    public Dictionary<EPrivilegeCardType, PrivilegeCard> Cards => GetData().cards;

    /// <summary>Comes first of all managers: it may register and nothing else.</summary>
    public void Init()
    {
        DLog.Log("PurchaseManager.Init-监听购买事件");
        foreach (PDelegate handler in (PDelegate[])[OnPurchaseComplete, OnCheckPass, OnCheckWeaponSupply, OnCheckGift, OnCheckCharge, OnCheckActivityGift, OnDavuvazuriGiftGift])
            SDKManager.AddPurchaseDelegate(handler);
        RedDotMgr.Instance.SetCheckFunc(EFunction.Gift3D, HasGiftToGet);
        cardTimer?.Destroy();
        cardTimer = TimerMgr.Instance.AddLoopTimer(1, FollowCards);
        // A card that is over has a reward left that nobody can claim.
        RedDotMgr.Instance.SetCheckFunc(EFunction.VipCard,
            () => Array.Exists(DailyCards, card => CheckCardOpen(card) && CheckPrivilegeCardEveryDayReward(card)));
        RedDotMgr.Instance.SetMessage(EFunction.VipCard, MessageConst.CardChange);
    }

    /// <summary>Grants a card, or renews it from now on; days that were left are lost.</summary>
    public void OpenCard(EPrivilegeCardType type)
    {
        int limit = VipCard.Get(type)!.Limit;
        long end = Utils.GetTime() + (long)limit * TimeUtils.DAY_SECOND;
        if (!Cards.TryGetValue(type, out PrivilegeCard? card)) Cards[type] = new() { id = (int)type, endTime = end };
        else if (limit > 0) card.endTime = end;
        Save();
        MessageCenter.Announce(MessageConst.CardChange);
    }

    /// <summary>The card works now.</summary>
    public bool CheckCardOpen(EPrivilegeCardType type) =>
        Cards.TryGetValue(type, out PrivilegeCard? card) && VipCard.Exist(type) && (VipCard.Get(type)!.Limit < 0 || Utils.GetTime() < card.endTime);

    /// <summary>The player has had the card, though it may be over.</summary>
    public bool CheckCardOpened(EPrivilegeCardType type) => Cards.ContainsKey(type);

    /// <summary>A card with all the comforts is active.</summary>
    public bool CheckSupremeOpen() => CheckLifeSupremeOpen() || CheckCardOpen(EPrivilegeCardType.Month);

    /// <summary>A card with all the comforts is active that never ends.</summary>
    public bool CheckLifeSupremeOpen() => CheckCardOpen(EPrivilegeCardType.LifeTimeDiscount) || CheckCardOpen(EPrivilegeCardType.LifeTime);

    public bool CheckPrivilegeCardEveryDayReward(EPrivilegeCardType type) => Cards.TryGetValue(type, out PrivilegeCard? card) && !card.got;

    /// <summary>Notes that today's reward was taken; whoever calls gives it.</summary>
    public void GetPrivilegeCardEveryDayReward(EPrivilegeCardType type)
    {
        if (!Cards.TryGetValue(type, out PrivilegeCard? card)) return;
        card.got = true;
        Save();
        RedDotMgr.Instance.Refresh(EFunction.VipCard);
    }

    public static List<MoneyData> GetVipCardOpenReward(VipCard.Data row) => Pair(row.Money1List, row.Money1ListNum);

    public static List<MoneyData> GetVipCardEveryDayReward(EPrivilegeCardType type) => Pair(VipCard.Get(type)!.Money2List, VipCard.Get(type)!.Money2ListNum);

    /// <summary>A card runs out in the middle of a day, and screens that are open go by it.</summary>
    void FollowCards()
    {
        if (openCards.RemoveWhere(card => !CheckCardOpen(card)) > 0) MessageCenter.Announce(MessageConst.CardChange);
        foreach (EPrivilegeCardType card in Cards.Keys)
            if (CheckCardOpen(card)) openCards.Add(card);
    }

    /// <summary>For the developers' tools.</summary>
    public void ClearAllCard()
    {
        GetData().cards = SavePurchaseData.NewCards();
        Save();
        MessageCenter.Announce(MessageConst.CardChange);
    }

    /// <summary>The goods of this payment are in the record already.</summary>
    public bool IsDelivered(string payment) => GetData().deliveredPurchases.Contains(payment);

    public void NoteDelivery(string payment, string productId)
    {
        List<string> payments = GetData().deliveredPurchases;
        Dictionary<string, string> products = GetData().paidProducts;
        if (payment != "")
        {
            payments.Add(payment);
            products[payment] = productId;
        }
        if (payments.Count > RememberedProducts) products.Remove(payments[^(RememberedProducts + 1)]);
        if (payments.Count > RememberedPurchases) payments.RemoveAt(0);
        Save();
    }

    /// <summary>Tells the attribution service of the first purchases.</summary>
    public static void TrackAdjust(int count)
    {
        DLog.LogFormat("触发 purchase adjust 0 count = {0}", count);
        if (!AttributionTokensAsset.Current.Purchases.TryGetValue(count, out string? token)) return;
        DLog.LogFormat("触发 purchase adjust 1 count = {0}|{1}", count, token);
        SDKManager.TrackAdjust(token);
    }

    public void OnPassDays(int passDays, bool sameWeek, bool sameMonth)
    {
        foreach (PrivilegeCard card in Cards.Values) card.got = false;
        foreach (int id in Gift3D.Keys) Gift3DStatus[id] = Gift3DStatus.GetValueOrDefault(id) + passDays;
        ChangeGifts();
        MessageCenter.Announce(MessageConst.CardChange);
    }

    public void Destroy() { }

    static List<MoneyData> Pair(int[] ids, int[] nums) => [.. ids.Zip(nums, static (id, num) => new MoneyData(id, num))];
}
