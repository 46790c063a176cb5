/*
 * Adds a bonus to own hits that grows with the number of negative states on the target, up to
 * data.maxLayer of them.
 */
namespace GamePlay.Battle;

/// <summary>More damage for each thing from which the target suffers.</summary>
[GemEffect("HitAddDamageByDebuff")]
public sealed class HitAddDamageByDebuff : ParamGemEffect<HitAddDamageByDebuff.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        if (info.defender is not { CharType: ECharType.Char, NegativeStateCount: > 0 and var count } || !IsOwn(info)) return;
        // With atkDelta 0.1 and maxLayer 3, two states give 0.2 and five give 0.3; a maxLayer of 0
        // gives nothing.
        int layers = Math.Min(count, data.maxLayer);
        float bonus = data.atkDelta * layers;
        info.stoneMagicAtkDelta += bonus;
        DLog.LogFormat("对有负面状态的敌人造成伤害+{0:P0} 共有{1}中debuff 最多{2}层 生效{3}层 每层增加伤害{4:P0}", bonus, count, data.maxLayer, layers, data.atkDelta);
    }

    public record struct Data
    {
        public float atkDelta;
        [Largest] public int maxLayer;
    }
}
