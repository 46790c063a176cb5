/*
 * Adds a bonus to the owner's hits on elites and bosses before the damage is worked out.
 */
namespace GamePlay.Battle;

/// <summary>More damage to elites and bosses.</summary>
[GemEffect("AddDamageByBossEffect")]
public sealed class AddDamageByBossEffect : ParamGemEffect<AddDamageByBossEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        if (info.attacker.Id != owner.Id || info.defender is not CharState { CharType: ECharType.Char, race: ERace.Enemy } target) return;
        if (!target.isBoss && !target.isElite) return;
        // Other gem effects add to the same sum, so two bonuses of 0.1 make 0.2 here and do not
        // multiply each other.
        info.stoneMagicAtkDelta += data.atkDelta;
        DLog.LogFormat("对BOSS或精英怪伤害+{0:P0}", data.atkDelta);
    }

    public record struct Data
    {
        public float atkDelta;
    }
}
