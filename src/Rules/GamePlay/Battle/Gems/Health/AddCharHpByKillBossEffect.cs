/*
 * Listens for kills and heals a player character who has killed an elite or a boss.
 */
namespace GamePlay.Battle;

/// <summary>Who kills an elite or a boss is healed.</summary>
[GemEffect("AddCharHpByKillBossEffect")]
public sealed class AddCharHpByKillBossEffect : ParamGemEffect<AddCharHpByKillBossEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        Subscribe(MessageConst.BattleUnitKillOther, OnUnitKill);
    }

    void OnUnitKill(object[] args)
    {
        // The killer comes first and the killed second; the killer is not compared with the gem's
        // owner, and the healing goes to the killer.
        if (args[0] is not CharState { race: ERace.Player } killer || args[1] is not CharState { race: ERace.Enemy } killed) return;
        if (killed.isBoss || killed.isElite) Heal(killer, data.hpDelta, "击杀Boss或精英怪后恢复{0:P0}%生命值,{1}");
    }

    public record struct Data
    {
        public float hpDelta;
    }
}
