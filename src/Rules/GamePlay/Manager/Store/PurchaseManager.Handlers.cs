using ConfigData;

namespace GamePlay.Manager;

// The handlers of paid products; each answers true when it doesn't know the product. It gives first and tells afterwards: no screen can come between a
// player and what he has paid for.
public sealed partial class PurchaseManager
{
    /// <summary>The player has what he paid for: its name, and whether he had bought it before, on another device.</summary>
    public static event Action<string, bool>? Delivered;

    /// <summary>A pass has been paid.</summary>
    public static event Action? PassDelivered;

    /// <summary>The outfit of the gift has been paid, and the player may want to see it.</summary>
    public static event Action? OutfitDelivered;

    /// <summary>Starts the purchase of a card.</summary>
    public static void BuyCard(VipCard.Data row) => SDKManager.Purchase(row.ProductId!);

    /// <summary>Cards with privileges.</summary>
    public bool OnPurchaseComplete(string productId, bool isRestore)
    {
        VipCard.Data? row = VipCard.Keys.Select(VipCard.Get).FirstOrDefault(card => card!.ProductId == productId);
        if (row == null) return true;
        DLog.LogFormat("购买特权卡成功: {0},isRestore = {1}", row.Name, isRestore);
        OpenCard(row.Type);
        CommonRewardData reward = MoneyManager.ExchangeRewards(isRestore ? [] : GetVipCardOpenReward(row));
        MoneyManager.Instance.Give(reward, row.Type switch
        {
            EPrivilegeCardType.Month or EPrivilegeCardType.LifeTime or EPrivilegeCardType.LifeTimeDiscount => ItemTransactionPlacement.superme_open_reward,
            EPrivilegeCardType.AvoidAdMonth => ItemTransactionPlacement.noads_month_open_reward,
            _ => ItemTransactionPlacement.noads_open_reward,
        });
        if (row.Type is EPrivilegeCardType.Month or EPrivilegeCardType.LifeTime or EPrivilegeCardType.LifeTimeDiscount)
            Thank(Utils.GetLanguage(row.Name ?? ""), isRestore);
        ShowReward(reward);
        return false;
    }

    public bool OnCheckPass(string productId, bool isRestore)
    {
        Pass.Data? row = Pass.Keys.Select(Pass.Get).FirstOrDefault(pass => pass!.ProductId == productId);
        if (row == null) return true;
        CommonRewardData late = new();
        if (OpenPass(row.Id))
        {
            late = LevelPassManager.Instance.SettleLate(row.Id);
            Thank(Utils.GetLanguage(row.Name ?? ""), isRestore);
        }
        else if (!isRestore) PayAhead(row.Id);
        Tell(static () => PassDelivered?.Invoke());
        ShowReward(late);
        return false;
    }

    /// <summary>The second offer for a weapon of the supply.</summary>
    public bool OnCheckWeaponSupply(string productId, bool isRestore)
    {
        WeaponSupplyItem.Data? row = WeaponSupplyItem.Keys.Select(WeaponSupplyItem.Get).FirstOrDefault(offer => offer!.ProductId == productId);
        if (row == null) return true;
        ActivityManager.Instance.GetReward(row.Id, isPaid: true);
        return false;
    }

    /// <summary>Gifts of events.</summary>
    public bool OnCheckActivityGift(string productId, bool isRestore)
    {
        ActivityGift.Data? row = ActivityGift.Keys.Select(ActivityGift.Get).FirstOrDefault(gift => gift!.ProductId == productId);
        if (row == null) return true;
        ShopManager.Instance.BuyActivityGift(row.Id);
        return false;
    }

    /// <summary>The outfit that is offered for some hours. Whoever has it by now gets the first reward in its place.</summary>
    public bool OnDavuvazuriGiftGift(string productId, bool isRestore)
    {
        if (productId != Constants.DAVUVAZURI_GIFT_PRODUCTID) return true;
        int skin = ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId;
        bool isOwned = AccountManager.Instance.CheckSkinUnlock(skin);
        ActivityManager.Instance.DavuvazuriGiftBuy = true;
        MessageCenter.Announce(MessageConst.DavuvazuriGiftChanged);
        CommonRewardData reward = MoneyManager.ExchangeRewards(isRestore ? [] : Constants.DAVUVAZURI_GIFT_REWARD[(isOwned ? 0 : 1)..]);
        MoneyManager.Instance.Give(reward, ItemTransactionPlacement.noads_open_reward);
        if (!isOwned) AccountManager.Instance.UnlockSkin(skin);
        if (!isRestore) Tell(static () => OutfitDelivered?.Invoke());
        ShowReward(reward);
        return false;
    }

    public bool OnCheckGift(string productId, bool isRestore)
    {
        Gift3D.Data? row = GetGift3DList().Find(gift => gift.ProductId == productId);
        if (row == null) return true;
        BuyGift(row.Id);
        Thank(Utils.GetLanguage(row.Name ?? ""), isRestore);
        return false;
    }

    /// <summary>Gems, with a bonus the first time.</summary>
    public bool OnCheckCharge(string productId, bool isRestore)
    {
        Recharge.Data? row = GetRechargeList().Find(offer => offer.ProductId == productId);
        if (row == null) return true;
        List<MoneyData> goods = [new(row.MoneyID, row.MoneyNum)];
        if (!CheckFirstChargeIds(row.Id))
        {
            goods.Add(new(row.MoneyID, row.Bonus));
            AddFirstChargeId(row.Id);
        }
        CommonRewardData reward = MoneyManager.ExchangeRewards(goods);
        MoneyManager.Instance.Give(reward, ItemTransactionPlacement.noads_open_reward);
        ShowReward(reward);
        return false;
    }

    /// <summary>Screens and sounds after the goods: what fails here takes nothing back.</summary>
    static void Tell(Action tell)
    {
        try { tell(); }
        catch (Exception exception) { Log.Exception(exception); }
    }

    internal static void Thank(string name, bool isRestore) => Tell(() =>
    {
        AudioMgr.Instance.PlaySound("ui_reward");
        Delivered?.Invoke(name, isRestore);
    });

    static void ShowReward(CommonRewardData reward)
    {
        if (!reward.IsEmpty) Tell(() => MoneyManager.Tell(reward));
    }
}
