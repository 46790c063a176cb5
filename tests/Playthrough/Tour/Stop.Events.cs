using GamePlay.Manager;
using GamePlay.Panel;

namespace Playthrough;

// Events that come and go.
sealed partial record Stop
{
    /// <summary>Takes the day's free dice and rolls once.</summary>
    static async Task RollDice(Visitor visitor)
    {
        DiceGameManager board = DiceGameManager.Instance;
        await visitor.Open<UIDiceGame>("btnDice");
        await visitor.Open<UIActivityGift>("btnGift");
        await visitor.Open<UICommonReward>("btnFree");
        await visitor.BackTo<UIDiceGame>();
        int from = board.BoardIndex;
        await visitor.Tap("btnRoll");
        await visitor.Until(() => board.BoardIndex != from && board.OwedRatio == 0, "the piece doesn't move");
        await visitor.BackTo<UIDiceGame>();
        await visitor.Open<UIExchangeStore>("btnShop");
        await visitor.BackTo<UIDiceGame>();
        await visitor.Open<UIActivityFund>("btnFund");
        await visitor.BackTo<UIMain>();
    }

    /// <summary>Takes the day's free ticket and draws with it.</summary>
    static async Task DrawLots(Visitor visitor)
    {
        await visitor.Open<UIPetLottery>("btnPetLottery");
        await visitor.Open<UIActivityGift>("btnGift");
        await visitor.Open<UICommonReward>("btnFree");
        await visitor.BackTo<UIPetLottery>();
        int draws = PetManager.Instance.PetLotteryTotalNum;
        await visitor.Open<UICommonReward>("btnOne");
        await visitor.Until(() => PetManager.Instance.PetLotteryTotalNum == draws + 1, "nothing was drawn");
        await visitor.BackTo<UIPetLottery>();
        await visitor.Open<UIActivityFund>("btnPass");
        await visitor.Open<UICommonReward>("itemFree1");
        await visitor.BackTo<UIMain>();
    }
}
