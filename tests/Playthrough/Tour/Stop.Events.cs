using ConfigData;
using GamePlay.Manager;
using GamePlay.Panel;
using Task = System.Threading.Tasks.Task;

namespace Playthrough;

// Events that come and go. He plays a round of each, and gets what its board, track and shop have shown.
sealed partial record Stop
{
    const int Gold = (int)MoneyType.Gold, Gem = (int)MoneyType.Gem;

    /// <summary>Takes the day's free dice and rolls once.</summary>
    static async Task RollDice(Visitor visitor)
    {
        const int dice = (int)MoneyType.Dice, pearl = (int)MoneyType.Pearl;
        DiceGameManager board = DiceGameManager.Instance;
        await visitor.Open<UIDiceGame>("btnDice");
        await visitor.Open<UIActivityGift>("btnGift");
        await Receive(visitor, "btnFree", (dice, 5));
        await visitor.BackTo<UIDiceGame>();
        Purse purse = new();
        await visitor.Tap("btnRoll");
        await visitor.Until(() => board.BoardIndex != 0 && board.OwedRatio == 0, "the piece doesn't move");
        List<DiceBoard.Data> way = DiceGameManager.GetShipWay();
        List<DiceBoard.Data> cells = board.BoardIndex == way[^1].ID ? way : [DiceBoard.Get(board.BoardIndex)!];
        Expect(purse.HasGot([(dice, -1), .. cells.Select(static cell => (cell.Reward.x, DiceGameManager.GetMoneyNum(cell)))]),
            "the board has shown something else");
        await visitor.BackTo<UIDiceGame>();
        Save(MoneyType.Pearl, 10);
        await visitor.Open<UIExchangeStore>("btnShop");
        await Receive(visitor, "btnBuy", (pearl, -10), (Gem, 30), number: 3);
        await visitor.BackTo<UIDiceGame>();
        Save(MoneyType.Shell, 20);
        await visitor.Open<UIActivityFund>("btnFund");
        await Receive(visitor, "itemFree1", (Gold, 300));
        await visitor.BackTo<UIMain>();
    }

    /// <summary>Takes the day's free ticket and draws with it.</summary>
    static async Task DrawLots(Visitor visitor)
    {
        const int ticket = (int)MoneyType.PetEventDrawTicket, points = (int)MoneyType.PetEventPoints;
        await visitor.Open<UIPetLottery>("btnPetLottery");
        await visitor.Open<UIActivityGift>("btnGift");
        await Receive(visitor, "btnFree", (ticket, 1));
        await visitor.BackTo<UIPetLottery>();
        Purse purse = new();
        await visitor.Open<UICommonReward>("btnOne");
        bool hasPrize = Constants.PetLotteryReward.Exists(prize => purse.HasGot((ticket, -1), (prize.x, prize.y)));
        Expect(PetManager.Instance.PetLotteryTotalNum == 1 && hasPrize, "the capsule holds no prize");
        await visitor.BackTo<UIPetLottery>();
        await visitor.Open<UIActivityFund>("btnPass");
        await Receive(visitor, "itemFree1", (ticket, 1));
        await visitor.BackTo<UIPetLottery>();
        Save(MoneyType.PetEventPoints, 40);
        await visitor.Open<UIExchangeStore>("btnExchange");
        await Receive(visitor, "btnBuy", (points, -40), ((int)MoneyType.PetSoul, 10), number: 1);
        await visitor.BackTo<UIMain>();
    }

    /// <summary>Claims what his candy has reached, and buys one more.</summary>
    static async Task VisitFestival(Visitor visitor)
    {
        if (!FestivalActivityManager.Instance.IsOpen) return;
        const int candy = (int)MoneyType.Halloween;
        Save(MoneyType.Halloween, 20);
        await visitor.Open<UIFestivalActivityPanel>("btnFestivalActivity");
        await visitor.Open<UICommonMessage>("btn_common_question");
        await visitor.BackTo<UIFestivalActivityPanel>();
        await Receive(visitor, "passReward0", (Gold, 2000));
        await visitor.BackTo<UIFestivalActivityPanel>();
        Purse purse = new();
        await visitor.Open<UIBuyMaterial>("btn_add");
        await visitor.Open<UIToggleBox>("btnBuy");
        await visitor.Open<UICommonReward>("btnOk");
        Expect(purse.HasGot((Gem, -MoneyConfig.Get(candy)!.GemBuyCost), (candy, 1)), "the candy has another price");
        await visitor.BackTo<UIMain>();
    }

    /// <summary>Presses a button that brings a reward: what the screen has promised, and nothing else.</summary>
    static async Task Receive(Visitor visitor, string button, (int Id, int Num) promised, (int Id, int Num) more = default, int number = 0)
    {
        Purse purse = new();
        await visitor.Open<UICommonReward>(button, number);
        Expect(purse.HasGot(promised, more), $"{button} has promised something else");
    }

    /// <summary>He has been playing this event for an hour or two.</summary>
    static void Save(MoneyType type, int num) => MoneyManager.Instance.AddMoney(type, num, ItemTransactionPlacement.gm);

    static void Expect(bool isTrue, string complaint)
    {
        if (!isTrue) throw new TourException(complaint);
    }
}
