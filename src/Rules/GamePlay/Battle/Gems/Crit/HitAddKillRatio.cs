namespace GamePlay.Battle;

/// <summary>A hit may kill at once.</summary>
[GemEffect("HitAddKillRatio")]
public sealed class HitAddKillRatio : ParamGemEffect<HitAddKillRatio.Data>
{
    float triggerTime;

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        triggerTime = -data.cd;
        OnDamage(MessageConst.BattleLaterCalc, OnBattleLaterCalc);
    }

    void OnBattleLaterCalc(DamageInfo info)
    {
        if (info.attacker.Id != owner.Id || data.cd > Now - triggerTime) return;
        if (info.defender is not CharState { enemyType: EEnemyType.Normal } || !CommonUtils.CheckRatio(data.killRatio)) return;
        info.isInstantKill = true;
        triggerTime = Now;
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public float killRatio, cd;

        public static Data operator +(Data a, Data b) => new() { killRatio = a.killRatio + b.killRatio, cd = Math.Max(a.cd, b.cd) };
    }
}
