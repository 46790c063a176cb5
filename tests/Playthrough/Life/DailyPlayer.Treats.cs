using ConfigData;
using FrameWork;
using GamePlay;
using GamePlay.Manager;
using Structure;

namespace Playthrough.Life;

// What he gets and buys beside gold's steps: pets, outfits, sockets and what the store sells.
public sealed partial class DailyPlayer
{
    static readonly (EFunction Feature, EEveryPeriodType Store)[] Shelves =
    [
        (EFunction.StoreEveryDay, EEveryPeriodType.EveryDay), (EFunction.StoreEveryWeek, EEveryPeriodType.EveryWeek),
        (EFunction.StoreEveryMonth, EEveryPeriodType.EveryMonth), (EFunction.StoreDailyOffer, EEveryPeriodType.DailyOffer),
    ];

    /// <summary>What events pay waits for their next round, in which it is spent.</summary>
    static readonly MoneyType[] OfEvents =
    [
        MoneyType.Dice, MoneyType.Shell, MoneyType.Pearl, MoneyType.PetEventDrawTicket, MoneyType.PetEventPoints, MoneyType.Halloween, MoneyType.HalloweenHead,
    ];

    static PetManager pets => PetManager.Instance;
    static AccountManager account => AccountManager.Instance;

    /// <summary>All currencies that something he could still have costs, whether he can pay it yet or not. A pet that is yet to come will rise, too.</summary>
    public static HashSet<int> Wanted() =>
    [
        (int)MoneyType.Power, (int)MoneyType.Exp, .. StorePrices(), .. OfEvents.Select(static type => (int)type),
        .. Treats().SelectMany(static treat => treat.Price).Concat(NextLevels()).Select(static price => price.id),
        .. pets.GetLockPets().Select(static pet => pet.QualityMoney),
    ];

    /// <summary>The day's free summon, what the store gives for nothing, and the free steps of the passes.</summary>
    static void TakeGifts()
    {
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.Pet))
        {
            int cards = money.GetMoneyNum(Constants.PetSummonMoney.id);
            if (cards > 0) PetManager.GetPetSide(cards, false);
            if (pets.RVCount++ < 1) PetManager.GetPetSide(1, true);
        }
        foreach ((EFunction feature, EEveryPeriodType store) in Shelves)
        {
            if (!FunctionUnlockMgr.Instance.IsUnlock(feature)) continue;
            foreach (EveryPeriodStore.Data gift in ShopManager.GetEveryPeriodStores(store).Where(static gift => gift.BuyType is EBuyType.Free or EBuyType.Ad))
                while (ShopManager.Instance.GetEveryPeriodBuyCount(store, gift.Id) < gift.Limit) ShopManager.Instance.BuyEveryPeriodStore(store, gift.Id, 1);
        }
        if (!FunctionUnlockMgr.Instance.IsUnlock(EFunction.LevelPass)) return;
        ClaimPass([1]);
        ClaimPass([4]);
    }

    void BuyTreats()
    {
        while (Treats().FirstOrDefault(static treat => money.CheckMoney(treat.Price)) is { } treat) Take(treat);
    }

    /// <summary>Pets and their quality, outfits and their stars, and sockets.</summary>
    static IEnumerable<Purchase> Treats()
    {
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.Pet))
        {
            foreach (Pet.Data pet in pets.GetLockPets())
                yield return new(Utils.GetLanguage(pet.Name!), [new(pet.UnlockMoney[0])], () => pets.UnlockPet(pet.Id));
            foreach (PetData pet in pets.GetUnlockPet())
            {
                string name = Utils.GetLanguage(Pet.Get(pet.id)!.Name!);
                if (!pet.IsMaxQuality()) yield return new($"{name}, its next quality", pet.GetQualityUpMoney(), () => pets.UpQualityPet(pet.id));
                if (!pet.IsMaxLevel()) yield return new($"{name}, level {pet.lv + 1}", pet.GetLvUpMoney(), () => pets.UpgradePet(pet.id));
            }
        }
        foreach (int skin in SkinSuit.Keys)
        {
            bool isOwned = account.CheckSkinUnlock(skin);
            string name = Utils.GetLanguage(SkinSuit.Get(skin)!.Name!);
            if (isOwned && !account.CheckSkinMaxStar(skin))
                yield return Paid($"{name}, star {account.GetSkinStar(skin) + 1}", [AccountManager.GetSkinStarCost(skin)], () => account.UpgradeSkinStar(skin));
            if (!isOwned && SkinSuit.Get(skin) is { UnlockType: AccountManager.SkinForMoney, UnlockMoney: var price })
                yield return Paid(name, [new(price)], () => account.UnlockSkin(skin));
        }
        foreach (EEquipPart part in EquipManager.PartList)
            if (Array.FindIndex(StoneManager.Instance.GetStone(part), static slot => slot < 0) is >= 0 and var slot)
                yield return Paid($"{SlotName(part)}, socket {slot + 1}", [new(MoneyType.Gem, Constants.STONE_SLOT_UNLOCK_PRICE[slot])],
                    () => StoneManager.Instance.UnlockStoneSlot(part, slot));
    }

    /// <summary>The next levels of parts, weapons and rooms.</summary>
    static IEnumerable<MoneyData> NextLevels() =>
    [
        .. EquipManager.PartList.SelectMany(EquipManager.Instance.GetEquipPartLvUpCost),
        .. Weapon.Keys.Where(static id => WeaponManager.Instance.IsWeaponUnlock(id) && !WeaponManager.Instance.IsWeaponMaxLevel(id))
            .Select(static id => new MoneyData(WeaponLevel.Get((id, 1))!.Cost1)),
        .. Shelter.Keys.Where(static id => !shelter.CheckLvMax(id)).SelectMany(static id => shelter.GetShelterUpgradeNeedMoney(id)),
    ];

    static IEnumerable<int> StorePrices() =>
        FunctionUnlockMgr.Instance.IsUnlock(EFunction.Store)
            ?
            [
                Constants.PetSummonMoney.id, Constants.STONE_WASH_MONEY_TYPE,
                .. CouponStore.Keys.Select(static id => CouponStore.Get(id)!.CostId),
                .. StoneStore.Keys.Select(static id => StoneStore.Get(id)!.ExchangeId),
                .. EquipStore.Keys.Select(static id => EquipStore.Get(id)!.ExchangeId),
            ]
            : [];

    static Purchase Paid(string name, List<MoneyData> price, Action buy) => new(name, price, () =>
    {
        money.CostMoney(price, ItemTransactionPlacement.gm);
        buy();
    });
}
