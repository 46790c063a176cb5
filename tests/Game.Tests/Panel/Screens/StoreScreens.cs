using ConfigData;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>The store of a player who has passed a chapter.</summary>
static class StoreScreens
{
    static UIManager Panels => UIManager.Instance;

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("store", () => Panels.OpenPanel<UIStore>());
        yield return new("store, with tickets", () =>
        {
            MoneyManager.Instance.AddMoney(31, 12, ItemTransactionPlacement.gm);
            Panels.OpenPanel<UIStore>();
        });
        yield return new("store, items", () => Panels.OpenPanel<UIStore>(OpenStoreJumpType.Equip));
        yield return new("odds of items", () => Panels.OpenPanel<UIGachaStoneInfo>(11));
        yield return new("store, packs of chapters", () => Panels.OpenPanel<UIStore>(OpenStoreJumpType.ChapterPack));
        yield return new("store, gems", () => Panels.OpenPanel<UIStore>(OpenStoreJumpType.Gem));
        yield return new("store, daily", () => Panels.OpenPanel<UIStore>(OpenStoreJumpType.Coupon));
        yield return new("store, packs", () => OpenTab(3));
        yield return new("store, sold out", () =>
        {
            foreach (int id in GoldStore.Keys) ShopManager.Instance.GoldBuyData[id] = 9;
            foreach (int id in MaterialStore.Keys) ShopManager.Instance.MaterialBuyData[id] = 10;
            ShopManager.Instance.AddStoreStoneVideoCount(1);
            Panels.OpenPanel<UIStore>();
        });
        yield return new("how many", () =>
        {
            ShopManager.Instance.ClearMaterialBuyData();
            UIStoreMaterialItem.OpenMaterialBuyPanel(MaterialStore.Get(1)!);
        });
        yield return new("odds", () => Panels.OpenPanel<UIGachaStoneInfo>(2));
        yield return new("odds of a summon", () => Panels.OpenPanel<UIGachaPetSummonInfo>(3));
        yield return new("odds of the lottery", () => Panels.OpenPanel<UIGachaPetLotteryInfo>(4));
        yield return new("gems", () => Panels.OpenPanel<UIStoreDiamond>());
        yield return new("packs", () => Panels.OpenPanel<UIPack>());
        yield return new("packs of chapters", () => Panels.OpenPanel<UIStoreChapterPack>());
        yield return new("new pack", () => Panels.OpenPanel<UIChapterPack>(2));
        yield return new("perks", () => Panels.OpenPanel<UINoAds>());
        yield return new("perks, active", () =>
        {
            foreach (EPrivilegeCardType card in (EPrivilegeCardType[])[EPrivilegeCardType.AvoidAdMonth, EPrivilegeCardType.Month]) PurchaseManager.Instance.OpenCard(card);
            PurchaseManager.Instance.GetPrivilegeCardEveryDayReward(EPrivilegeCardType.EveryDay);
            Panels.OpenPanel<UINoAds>();
        });
        yield return new("supreme card", () =>
        {
            PurchaseManager.Instance.OpenCard(EPrivilegeCardType.LifeTime);
            Panels.OpenPanel<UISupremeCardPanel>();
        });
        yield return new("no videos", () =>
        {
            PurchaseManager.Instance.ClearAllCard();
            Panels.OpenPanel<UINoAdCardPanel>();
        });
        yield return new("no videos left", () =>
        {
            GamePlay.ABConfig.rvLimit.Open = true;
            Panels.OpenPanelSync<UIRvLimit10001>();
            GamePlay.ABConfig.rvLimit.Open = false;
        });
        yield return new("gifts", () => Panels.OpenPanel<UIGift3D>());
        yield return new("gifts, bought", () =>
        {
            PurchaseManager.Instance.BuyGift(2);
            PurchaseManager.Instance.AddGiftReward(2);
            Panels.OpenPanel<UIGift3D>(2);
        });
        yield return new("arsenal", () =>
        {
            ActivityManager.Instance.OnPassDays(1);
            Panels.OpenPanel<UIWeaponSupply>();
        });
        yield return new("news", () => Panels.OpenPanel<UIVersionTips>());
    }

    static void OpenTab(int tab) => Panels.OpenPanelSync<UIStore>()!.PanelObj!.FindBelow("goSwitch")!.Get<UISwitch>()!.OnSelect(tab, false);
}
