/*
 * Raises the final attack of bomb damage dealt by our side, after the main calculation.
 */
namespace GamePlay.Battle;

/// <summary>Explosions hit harder.</summary>
[GemEffect("AddDamageByBomb")]
public sealed class AddDamageByBomb : ParamGemEffect<AddDamageByBomb.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleLaterCalc, OnBattleLaterCalc);
    }

    void OnBattleLaterCalc(DamageInfo info)
    {
        if (!IsOurs(info.attacker) || info.damageType != DamageType.Bomb) return;
        DLog.LogFormat("所有爆炸伤害+{0:P0}", data.atkDelta);
        // MathF.Round takes halves to the even number: FinalAtk 5 with atkDelta 0.5 gains 2, not
        // 3.
        info.ChangeFinalAtk(info.FinalAtk + (int)MathF.Round(info.FinalAtk * data.atkDelta));
    }

    public record struct Data
    {
        public float atkDelta;
    }
}
