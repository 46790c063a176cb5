/*
 * Adds one fixed bonus to own hits on a target with a negative state; several states at once add
 * no more, unlike in HitAddDamageByDebuff, which counts them.
 */
namespace GamePlay.Battle;

/// <summary>More damage to those who suffer from something.</summary>
[GemEffect("AddDamageByNegativeStateEffect")]
public sealed class AddDamageByNegativeStateEffect : ParamGemEffect<AddDamageByNegativeStateEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        if (!IsOwn(info) || !info.defender!.HasNegativeState) return;
        info.stoneMagicAtkDelta += data.atkDelta;
        DLog.LogFormat("对有负面状态的敌人造成伤害+{0:P0}", data.atkDelta);
    }

    public record struct Data
    {
        public float atkDelta;
    }
}
