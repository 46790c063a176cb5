using GamePlay.Manager;
using GamePlay.Panel;

namespace Playthrough;

// The shop and the lobby's offers. On each shelf he takes something.
sealed partial record Stop
{
    static async Task BuySupplies(Visitor visitor)
    {
        await visitor.Open<UIStore>("ButtonStore");
        if (visitor.Sees("StoneBox1"))
        {
            await visitor.Open<UIGachaStoneInfo>("btnMainDetail");
            await visitor.BackTo<UIStore>();
            await Take(visitor, "btnMainVideo");
        }
        await Take(visitor, "btnFree");
        await visitor.Open<UIBuyMaterial>("MaterialList", 1);
        await PayGems(visitor, "btnBuy");
        await visitor.ScrollTo("btnMainVideo");
        await Take(visitor, "btnMainVideo");
        if (UIStoreChapterPackRoot.GetDisplayChapterList().Count > 0)
        {
            await visitor.ScrollTo("goCost");
            await PayGems(visitor, "goCost");
        }
        if (EquipManager.Instance.GetUndressedEquipDatas().Count > 0) await PutOnPiece(visitor);
    }

    static async Task BuyDailyOffers(Visitor visitor)
    {
        await visitor.Open<UIStore>("ButtonStore");
        await visitor.Tap("swDailyOffer");
        await Take(visitor, "btnFree");
        await visitor.Open<UICommonReward>("coupon", 1);
        await visitor.BackTo<UIStore>();
    }

    static async Task BuyPacks(Visitor visitor)
    {
        await visitor.Open<UIStore>("ButtonStore");
        await visitor.Tap("swPack");
        await Take(visitor, "btnFree");
        await visitor.Open<UIPack>("btnPack");
        await visitor.BackTo<UIStore>();
    }

    static async Task BuyGems(Visitor visitor)
    {
        int gems = MoneyManager.Instance.GetMoneyNum(MoneyType.Gem);
        await visitor.Open<UIStore>("ButtonStore");
        await visitor.Tap("swCharge");
        await visitor.Open<UIStoreBuy>("btn_buy");
        await visitor.Open<UICommonReward>("btnBuy");
        await visitor.Until(() => MoneyManager.Instance.GetMoneyNum(MoneyType.Gem) > gems, "paid, and no gems");
        await visitor.BackTo<UIStore>();
    }

    static async Task ClaimPerks(Visitor visitor)
    {
        await visitor.Open<UINoAds>("btnVipCard");
        await visitor.Open<UICommonReward>("btnGet");
        await visitor.BackTo<UIMain>();
    }

    static async Task LookAtGifts(Visitor visitor)
    {
        await visitor.Open<UIGift3D>("btnGift3D");
        await visitor.BackTo<UIMain>();
    }

    static async Task ReadNews(Visitor visitor)
    {
        await visitor.Open<UIVersionTips>("btnVersionTips");
        await visitor.Tap("right");
        await visitor.BackTo<UIMain>();
    }

    static async Task PayGems(Visitor visitor, string button)
    {
        await visitor.Open<UIToggleBox>(button);
        await visitor.Open<UICommonReward>("btnOk");
        await visitor.BackTo<UIStore>();
    }

    /// <summary>Presses a button that gives something, unless he has had it today.</summary>
    static async Task Take(Visitor visitor, string button)
    {
        if (!visitor.Sees(button)) return;
        await visitor.Open<UICommonReward>(button);
        await visitor.BackTo<UIStore>();
    }
}
