using ConfigData;
using GamePlay.Battle;

namespace GamePlay.Panel.Battle;

/// <summary>The choice of a card. As long as there is nothing to choose on, chance chooses.</summary>
public sealed class UIBattleLearnPanel : UIUnbuiltPanel
{
    public override void OnOpen(object[] args)
    {
        Data data = (Data)args[0];
        UnitLearn learn = BattleManager.Instance.units.GetPlayerChar()!.unitLearn;
        List<BattleLearn.Data> cards = learn.GetLearnChoose(Constants.LEARN_SHOW_COUNT, data.isNewSkill, BattleLearnWeight.Get(data.itemId), []);
        CloseSelfPanel();
        if (cards.Count > 0) learn.Learn(cards[0].ID, false);
    }

    /// <param name="isNewSkill">New weapons are on offer, not upgrades.</param>
    /// <param name="itemId">The item that opened the choice.</param>
    /// <param name="fromDebug">A developer opened it.</param>
    public readonly record struct Data(bool isNewSkill, int itemId, bool fromDebug);
}
