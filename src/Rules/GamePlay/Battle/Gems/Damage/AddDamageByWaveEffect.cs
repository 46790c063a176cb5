/*
 * Raises the final attack of the main player's hits on enemies from waves up to and including
 * data.wave.
 */
namespace GamePlay.Battle;

/// <summary>More damage to the enemies of the first waves.</summary>
[GemEffect("AddDamageByWaveEffect")]
public sealed class AddDamageByWaveEffect : ParamGemEffect<AddDamageByWaveEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleLaterCalc, OnBattleLaterCalc);
    }

    void OnBattleLaterCalc(DamageInfo info)
    {
        // An enemy without a wave row gets no bonus; with data.wave 3, wave 3 still counts and
        // wave 4 does not.
        if (!info.attacker.isMainPlayer || info.defender is not EnemyCharState { wave: { } row } || row.Wave > data.wave) return;
        info.ChangeFinalAtk(info.FinalAtk + (int)MathF.Round(info.FinalAtk * data.atkDelta));
        DLog.LogFormat("前{0}波敌人造成的所有伤害+{1:P0}", data.wave, data.atkDelta);
    }

    public record struct Data
    {
        public float atkDelta;
        public int wave;
    }
}
