/*
 * Counts the death messages of units and heals the player's character once the count reaches
 * killNum, then counts from 0 again. OnCreate subscribes through ParamGemEffect, whose Destroy
 * takes the subscription back.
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
        // Without a player character the count is kept, so the heal comes with the first death
        // after there is one again.
        if (killCount < data.killNum || BattleManager.Instance.units.GetPlayerChar() is not { } player) return;
        killCount = 0;
        // Heal runs as an argument of this log call: taking the line out would take the healing
        // out too.
        DLog.LogFormat("每击杀{0}名敌人，恢复国王{1:P0}%血量,{2}", data.killNum, data.hpDelta, Heal(player, data.hpDelta));
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public float hpDelta, killNum;

        /// <summary>
        /// Both numbers add up: 0.02 per 10 deaths and 0.03 per 20 make 0.05 per 30.
        /// </summary>
        public static Data operator +(Data a, Data b) => new() { hpDelta = a.hpDelta + b.hpDelta, killNum = a.killNum + b.killNum };
    }
}
