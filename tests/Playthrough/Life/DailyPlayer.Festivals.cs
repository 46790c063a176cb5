using ConfigData;
using FrameWork;
using GamePlay.Manager;

namespace Playthrough.Life;

// What comes and goes: he takes its tasks and gifts, rolls all dice, draws with all tickets, and spends in its shop what that brought.
public sealed partial class DailyPlayer
{
    const int MostDice = 5;

    static void PlayFestivals()
    {
        if (ActivityManager.IsCustomOpen) TakeGifts(EFunction.CustomFund);
        if (DiceGameManager.Instance.IsOpen) RollDice();
        if (PetManager.IsPetLotteryOpen) DrawPets();
        if (FestivalActivityManager.Instance.IsOpen) ClaimPass(FestivalActivityManager.Instance.CurrentPassIds);
        ActivityManager supply = ActivityManager.Instance;
        if (!FunctionUnlockMgr.Instance.IsUnlock(EFunction.WeaponSupply) || !supply.IsOpen) return;
        foreach (int free in ActivityManager.GetWeaponSupplyByGroup(supply.GroupId).Select(static offer => offer.items[0].Id).Where(supply.CheckGet))
            supply.GetReward(free);
    }

    static void RollDice()
    {
        TaskManager.Instance.ClaimAll(ETaskSystem.DiceGame);
        TakeGifts(EFunction.DiceGift);
        while (money.GetMoneyNum(MoneyType.Dice) is > 0 and var left)
        {
            DiceGameManager.Instance.Roll(Math.Min(left, MostDice));
            DiceGameManager.Instance.Land();
            ClaimPass(DiceGameManager.LEVEL_PASS_IDS);
        }
        Exchange(EFunction.DiceShop);
    }

    static void DrawPets()
    {
        TaskManager.Instance.ClaimAll(ETaskSystem.PetLottery);
        TakeGifts(EFunction.PetLotteryGift);
        ClaimPass(PetManager.LEVEL_PASS_IDS);
        pets.PetLottery(money.GetMoneyNum(MoneyType.PetEventDrawTicket));
        foreach (int present in PetLotteryPoint.Keys.Where(pets.CanClaimPetLotteryPoint)) pets.ClaimPetLotteryPointReward(present);
        Exchange(EFunction.PetLotteryShop);
    }

    /// <summary>Those that are free or cost a video. Where he may choose, he takes the first thing.</summary>
    static void TakeGifts(EFunction shelf)
    {
        ShopManager shop = ShopManager.Instance;
        foreach (ActivityGift.Data gift in ShopManager.GetActivityGifts(shelf).Where(static gift => gift.BuyType is EBuyType.Free or EBuyType.Ad))
        {
            shop.SetActivityGiftCustomData(gift.Id, [.. GiftPools.Of(gift).Select(static _ => 0)]);
            while (shop.GetActivityGiftBuyCount(gift.Id) < gift.LimitCount) shop.BuyActivityGift(gift.Id);
        }
    }

    static void ClaimPass(List<int> passes) =>
        LevelPassManager.Instance.ClaimAll(passes, LevelPassManager.Instance.GetTarget(passes, LevelPassManager.GetPassLevel(passes[0])));

    /// <summary>What he has had least of comes first. He doesn't wash stones.</summary>
    static void Exchange(EFunction shelf)
    {
        ShopManager shop = ShopManager.Instance;
        while (ShopManager.GetExchangeStores(shelf)
            .Where(row => row.RewardId != Constants.STONE_WASH_MONEY_TYPE && shop.GetExchangeStoreBuyCount(row.Id) < row.Limit)
            .MinBy(row => shop.GetExchangeStoreBuyCount(row.Id)) is { } next && money.CheckMoney(next.CostId, next.CostNum))
        {
            money.CostMoney(next.CostId, next.CostNum, ItemTransactionPlacement.exchange_store);
            money.Give(MoneyManager.ExchangeRewards(next.RewardId, next.RewardNum), ItemTransactionPlacement.exchange_store);
            shop.BuyExchangeStoreItem(next.Id);
        }
    }

    /// <summary>Those whom he brings home have some, and so has one of the marked doors.</summary>
    static void FindCandy(int rescued)
    {
        if (FestivalActivityManager.Instance is not { IsOpen: true, Current: { } festival }) return;
        BattleMoney.Data candy = BattleMoney.Get(festival.CandyMoneyId)!;
        money.AddMoney(candy.ExchangeID, candy.ExchangeNum * (rescued * festival.SurvivorCandyNum + festival.DoorCandyNum),
            ItemTransactionPlacement.battle_result);
    }
}
