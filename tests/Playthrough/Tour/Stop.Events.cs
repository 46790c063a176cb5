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
        await visitor.BackTo<UIMain>();
    }
}
