/*
 * Adds a fixed bonus to own hits on targets whose share of health is above data.hpRate before the
 * damage is worked out.
 */
namespace GamePlay.Battle;

/// <summary>More damage to those who have most of their health.</summary>
[GemEffect("AddDamageByEnemyHpEffect")]
public sealed class AddDamageByEnemyHpEffect : ParamGemEffect<AddDamageByEnemyHpEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        // The threshold is excluded: with hpRate 0.5 a target at exactly half gets no bonus.
        if (!IsOwn(info) || info.defender is not CharState { CharType: ECharType.Char } target || target.HpRate <= data.hpRate) return;
        info.stoneMagicAtkDelta += data.atkDelta;
        DLog.LogFormat("对血量高于{0:P0}的敌人造成伤害+{1:P0}", data.hpRate, data.atkDelta);
    }

    public record struct Data
    {
        public float atkDelta, hpRate;
    }
}
