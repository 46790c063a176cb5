/*
 * Raises the final attack of the main player's critical hits by a share of the target's hp, at
 * most once per cooldown.
 */
namespace GamePlay.Battle;

/// <summary>A critical hit takes a share of the target's health as well, up to a limit.</summary>
[GemEffect("CritByTargetHpEffect")]
public sealed class CritByTargetHpEffect : ParamGemEffect<CritByTargetHpEffect.Data>
{
    float triggerTime;

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        // One cooldown in the past, so the first critical hit need not wait.
        triggerTime = -data.cd;
        OnDamage(MessageConst.BattleLaterCalc, OnBattleLaterCalc);
    }

    void OnBattleLaterCalc(DamageInfo info)
    {
        if (!info.isCrit || !info.attacker.isMainPlayer || info.defender!.CharType != ECharType.Char || data.cd > Now - triggerTime) return;
        // The limit caps the whole hit, not the extra: FinalAtk 100, atkDeltaMax 3, atkDelta 0.1
        // and hp 5000 give min(100 + 500, 300) = 300.
        int limit = (int)MathF.Round(data.atkDeltaMax * info.FinalAtk), extra = (int)MathF.Round(data.atkDelta * info.defender.chaProp.hp);
        info.ChangeFinalAtk(Math.Min(info.FinalAtk + extra, limit));
        triggerTime = Now;
        DLog.LogFormat("对目标造成暴击，追加{0:P0},{1}点伤害, 最大伤害为{2:P0},{3}", data.atkDelta, extra, data.atkDeltaMax, limit);
    }

    public record struct Data
    {
        public float atkDelta, atkDeltaMax;
        [Largest] public float cd;
    }
}
