/*
 * Gives the target of a survivor's hit a buff, as long as the battle waits for extraction and the
 * ratio check succeeds. It acts in the damage step before the calculation and leaves the damage
 * alone.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>While the ship is awaited, the shots of survivors leave a buff.</summary>
[GemEffect("SurvivorHitAddBuff")]
public sealed class SurvivorHitAddBuff : ParamGemEffect<SurvivorHitAddBuff.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        if (!CommonUtils.CheckRatio(data.ratio) || !BattleManager.Instance.data.isWaitExtraction || info.attacker.CharType != ECharType.Survivor) return;
        // No skill is passed along, and an id without a template gives nothing.
        if (BuffTemplate.Get(data.buffId) is { } buff) info.defender!.AddBuff(info.attacker, null, buff);
    }

    public record struct Data
    {
        public float ratio;
        [Largest] public int buffId;
    }
}
