/*
 * Listens for the end of a wave and heals the player's character through the base's Heal.
 */
namespace GamePlay.Battle;

/// <summary>The end of each wave heals the hero.</summary>
[GemEffect("RestoreHpByWaveEndEffect")]
public sealed class RestoreHpByWaveEndEffect : ParamGemEffect<RestoreHpByWaveEndEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        Subscribe(MessageConst.BattleWaveEnd, OnWaveEnd);
    }

    void OnWaveEnd(object[] args)
    {
        // The share is taken from chaProp.hp, rounded to whole points: 0.1 of 255 is 25.5 and
        // gives 26.
        if (BattleManager.Instance.units.GetPlayerChar() is { } player) Heal(player, data.hpDelta, "每完成一个波次，恢复角色{0:P0}%血量,{1}");
    }

    public record struct Data
    {
        public float hpDelta;
    }
}
