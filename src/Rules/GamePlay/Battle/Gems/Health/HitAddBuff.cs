using ConfigData;

namespace GamePlay.Battle;

/// <summary>A hit on its unit gives it a buff, which can only come back some time after it has ended.</summary>
public abstract class HitAddBuff : ParamGemEffect<HitAddBuff.Data>
{
    float triggerTime, fullCd;

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        fullCd = (BuffTemplate.Get(data.buffId)?.Time ?? 0) + data.cd;
        triggerTime = -fullCd;
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        if (info.defender!.Id != owner.Id || fullCd > Now - triggerTime || BuffTemplate.Get(data.buffId) is not { } buff) return;
        // What he has found may last longer: a new beginning would cut it short.
        if (owner.GetBuff(buff.BId)?.duration > buff.Time) return;
        owner.AddBuff(owner, null, buff);
        triggerTime = Now;
    }

    public record struct Data
    {
        [Largest] public int buffId;
        [Largest] public float cd;
    }
}
