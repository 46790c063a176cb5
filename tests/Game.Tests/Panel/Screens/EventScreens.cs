using ConfigData;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Events that come and go.</summary>
static class EventScreens
{
    static UIManager Panels => UIManager.Instance;

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("dice board", () =>
        {
            MoneyManager.Instance.AddMoney(MoneyType.Dice, 32, ItemTransactionPlacement.gm);
            MoneyManager.Instance.AddMoney(MoneyType.Pearl, 12, ItemTransactionPlacement.gm);
            DiceGameManager.Instance.BoardIndex = 6;
            Panels.OpenPanel<UIDiceGame>();
        });
        yield return new("dice board, on the way", () => Panels.OpenPanelSync<UIDiceGame>()!.PanelObj!.FindBelow("btnRoll")!.Get<MButton>()!.Click(), 0.95);
        yield return new("dice board, no dice", () =>
        {
            MoneyManager.Instance.CostMoney(MoneyType.Dice, MoneyManager.Instance.GetMoneyNum(MoneyType.Dice), ItemTransactionPlacement.gm);
            Panels.OpenPanel<UIDiceGame>();
        });
        yield return new("dice tasks", () => Panels.OpenPanel<UIDailyTask>(ETaskSystem.DiceGame));
        yield return new("pearl shop", () =>
        {
            ShopManager.Instance.ExchangeBuyData[2] = 30;
            Panels.OpenPanel<UIExchangeStore>(EFunction.DiceShop);
        });
        yield return new("dice gifts", () =>
        {
            ShopManager.Instance.BuyActivityGift(1);
            Panels.ClosePanel<UICommonReward>();
            Panels.OpenPanel<UIActivityGift>(EFunction.DiceGift);
        });
        yield return new("lottery", () =>
        {
            MoneyManager.Instance.AddMoney(MoneyType.PetEventDrawTicket, 12, ItemTransactionPlacement.gm);
            (PetManager.Instance.PetLotteryTotalNum, PetManager.Instance.PetLotteryLuckyValue) = (34, 21);
            PetManager.Instance.PetLotteryClaimedPoints.Add(1);
            Panels.OpenPanel<UIPetLottery>();
        });
        yield return new("lottery tasks", () => Panels.OpenPanel<UIDailyTask>(ETaskSystem.PetLottery));
        yield return new("lottery shop", () => Panels.OpenPanel<UIExchangeStore>(EFunction.PetLotteryShop));
        yield return new("lottery gifts", () => Panels.OpenPanel<UIActivityGift>(EFunction.PetLotteryGift));
        yield return new("raffle", () => Panels.OpenPanelSync<UIActivityLottery>()!.PanelObj!.FindBelow("btnOne")!.Get<MButton>()!.Click());
        yield return new("gift of one's choice", static () => Choose(ActivityGift.Get(4)!, [1]));
        yield return new("gifts of one's choice", () =>
        {
            ShopManager.Instance.SetActivityGiftCustomData(23, [0, 1]);
            Panels.OpenPanel<UIActivityGiftDiy>(EFunction.CustomFund);
        });
        yield return new("three choices", static () => Choose(ActivityGift.Get(24)!, [1, -1, -1]));
        yield return new("supply crate", () =>
        {
            OfferCrates();
            Panels.OpenPanel<UICombatSupplyBox>(EFunction.CombatSupplyBoxA);
        });
        yield return new("supply crates", () =>
        {
            ActivityManager.Instance.SetCombatSupplyCustomData(2, [0]);
            Panels.OpenPanel<UICombatSupplyBox>(EFunction.CombatSupplyBoxB);
        });
        yield return new("supply crates, one bought", () =>
        {
            ActivityManager.Instance.OnCombatSupplyBox("com.kestrune.crate2", false);
            Panels.ClosePanel<UICommonReward>();
            Panels.OpenPanel<UICombatSupplyBox>(EFunction.CombatSupplyBoxB);
        });
        yield return new("outfit for a day", () => Panels.OpenPanel<UIDavuvazuriGift>());
    }

    static void Choose(ActivityGift.Data gift, List<int> choices) => Panels.OpenPanel<UIActivityGiftPlusSelect>(new UIActivityGiftPlusSelect.OpenData
    {
        activityId = gift.Id,
        selectedId = choices,
        plusCount = choices.Count,
        poolList = GiftPools.Of(gift),
        Finish = ShopManager.Instance.SetActivityGiftCustomData,
    });

    /// <summary>After some lost battles, of somebody who has paid before and of somebody who hasn't.</summary>
    static void OfferCrates()
    {
        foreach (bool hasPaid in (bool[])[true, false])
        {
            RewardVideoManager.Instance.AnyIAP = hasPaid;
            for (int i = 0; i < 3; i++) MessageCenter.Announce(MessageConst.BattleGiveUp);
        }
    }
}
