/*
 * Scales the finished damage of each own hit by a factor drawn anew for it.
 */
namespace GamePlay.Battle;

/// <summary>Each hit has more luck, or less.</summary>
[GemEffect("FinalAtkRandomEffect")]
public sealed class FinalAtkRandomEffect : ParamGemEffect<FinalAtkRandomEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleLaterCalc, OnBattleLaterCalc);
    }

    void OnBattleLaterCalc(DamageInfo info)
    {
        if (!IsOwn(info)) return;
        // The bounds are offsets from 1: -0.2 and 0.3 give factors between 0.8 and 1.3.
        float factor = 1 + Dice.Play.Float(data.atkDeltaMin, data.atkDeltaMax);
        info.ScaleFinal(factor);
        DLog.LogFormat("造成的所有伤害随机在{0} ~ {1}%浮动 结果为{2:P2}", data.atkDeltaMin, data.atkDeltaMax, factor);
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public float atkDeltaMin, atkDeltaMax;

        /// <summary>
        /// The right operand replaces the left, since summed bounds would widen the range: -0.1 to
        /// 0.1 plus -0.2 to 0.3 stays -0.2 to 0.3.
        /// </summary>
        public static Data operator +(Data a, Data b) => new() { atkDeltaMin = b.atkDeltaMin, atkDeltaMax = b.atkDeltaMax };
    }
}
