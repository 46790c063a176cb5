/*
 * Counts deaths reported on the bus and heals the player's character when there are enough, by a
 * share of chaProp.hp.
 */
namespace GamePlay.Battle;

/// <summary>Deaths heal the hero, whoever dies.</summary>
[GemEffect("RestoreHpByKillEnemyEffect")]
public sealed class RestoreHpByKillEnemyEffect : ParamGemEffect<RestoreHpByKillEnemyEffect.Data>
{
    int killCount;

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        Subscribe(MessageConst.BattleUnitDead, OnUnitDead);
    }

    void OnUnitDead(object[] args)
    {
        killCount++;
        // With killNum 3 the third death heals. Without a player the count is kept, so a later
        // death can still pay out.
        if (killCount < data.killNum || BattleManager.Instance.units.GetPlayerChar() is not { } player) return;
        killCount = 0;
        Heal(player, data.hpDelta, "击杀够多敌人，恢复国王{0:P0}%血量,{1}");
    }

    public record struct Data
    {
        public float hpDelta, killNum;
    }
}
