/*
 * Heals the player's character on every card selection message, through the base's Heal and
 * without a limit or count.
 */
namespace GamePlay.Battle;

/// <summary>Each card that is picked heals the hero.</summary>
[GemEffect("RestoreHpBySelectCardEffect")]
public sealed class RestoreHpBySelectCardEffect : ParamGemEffect<RestoreHpBySelectCardEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        Subscribe(MessageConst.BattleCardSelected, OnCardSelected);
    }

    void OnCardSelected(object[] args)
    {
        // A share of 0.05 with a chaProp.hp of 1000 gives 50; without a player nothing happens.
        if (BattleManager.Instance.units.GetPlayerChar() is { } player) Heal(player, data.hpDelta, "战斗中每选择一张卡牌，为国王恢复{0:P0}%生命值,{1}");
    }

    public record struct Data
    {
        public float hpDelta;
    }
}
