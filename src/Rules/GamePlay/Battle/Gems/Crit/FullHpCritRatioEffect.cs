/*
 * Makes the main player's hit critical whenever the target has full health, so a target healed
 * back to full qualifies again.
 */
namespace GamePlay.Battle;

/// <summary>The first hit on somebody is always critical.</summary>
[GemEffect("FullHpCritRatioEffect")]
public sealed class FullHpCritRatioEffect : ParamGemEffect<FullHpCritRatioEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        if (!IsOwn(info) || !info.attacker.isMainPlayer || info.defender is not CharState { CharType: ECharType.Char, HpRate: >= 1 }) return;
        info.critRatio = 1;
        // Here data.critRatio raises the critical damage, not the chance, and it multiplies: crit
        // 2 with 0.5 becomes 3.
        info.crit *= 1 + data.critRatio;
        DLog.LogFormat("攻击满血敌人时必定暴击，造成{0:P0}倍暴击伤害", data.critRatio);
    }

    public record struct Data
    {
        public float critRatio;
    }
}
