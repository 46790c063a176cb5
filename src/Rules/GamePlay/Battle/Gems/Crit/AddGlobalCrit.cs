/*
 * Adds data.crit to the crit of a hit before its damage is worked out; the handler checks neither
 * attacker nor defender, so crit 1.5 with 0.2 becomes 1.7.
 */
namespace GamePlay.Battle;

/// <summary>Critical hits are worth more, whoever lands them.</summary>
[GemEffect("AddGlobalCrit")]
public sealed class AddGlobalCrit : ParamGemEffect<AddGlobalCrit.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        info.crit += data.crit;
        DLog.LogFormat("全局暴击伤害+{0}", data.crit);
    }

    public record struct Data
    {
        public float crit;
    }
}
