/*
 * Adds data.critRatio to the chance of a critical hit before the damage is worked out, without
 * looking at attacker or defender: a chance of 0.2 with 0.1 becomes 0.3.
 */
namespace GamePlay.Battle;

/// <summary>Critical hits come more often, whoever lands them.</summary>
[GemEffect("AddGlobalCritRatio")]
public sealed class AddGlobalCritRatio : ParamGemEffect<AddGlobalCritRatio.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        info.critRatio += data.critRatio;
        DLog.LogFormat("全局暴击率+{0}", data.critRatio);
    }

    public record struct Data
    {
        public float critRatio;
    }
}
