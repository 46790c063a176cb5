using ConfigData;
using GamePlay.Battle;

namespace GamePlay.Panel;

// How loot comes to its counters.
public sealed partial class UIBattlePanel
{
    /// <summary>Lets something that was picked up fly to its place on the screen. It counts when the first icon has arrived.</summary>
    /// <param name="itemId">The thing.</param>
    /// <param name="itemCount">How much of it.</param>
    /// <param name="fromPos">Where it lay on the map.</param>
    public void OnFlyDrop(int itemId, int itemCount, Vector2 fromPos)
    {
        BattleMoney.Data row = BattleMoney.Get(itemId)!;
        UIFlyRewardPanel.Data flight = new() { itemId = itemId, battleMoney = true, fromPos = ScreenSign.FromMap(fromPos), itemCount = 1, scaleStart = 1 };
        switch (row.FlyTo, (EBattleMoneyId)itemId)
        {
            case (EBattleMoneyFlyTo.Player, _):
                return; // it has flown to the hero on the map
            case (EBattleMoneyFlyTo.Bag, _):
                flight = flight with { toPos = goBag.ItemObj!.Position, itemCount = itemCount, scaleEnd = 0.6f };
                break;
            case (_, EBattleMoneyId.Battery):
                flight = flight with { toPos = goBattery.GetFlyToPos(), scaleEnd = 1 };
                break;
            case (_, EBattleMoneyId.Silver):
                flight = flight with { toPos = GoCoin.GetFlyToPosition(), scaleEnd = 1.5f, flyTime = 0.3f };
                break;
            default:
                if (BattleBagManager.IsKeyMoney(itemId)) GoKey.AddKey(itemId);
                return;
        }
        BattleData battle = battleManager.data;
        IBagState bag = playerUnit!.bagState;
        flight.onFirstFlyEnd = () =>
        {
            // The battle may have been left meanwhile.
            if (battleManager.inBattle && battleManager.data == battle) bag.AddMoney(itemId, itemCount, true);
        };
        UIFlyRewardPanel.FlyReward(flight);
    }
}
