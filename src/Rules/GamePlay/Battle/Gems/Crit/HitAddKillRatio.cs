/*
 * Lets the owner's hits on normal enemies roll for an instant kill once the damage is worked out,
 * with a cooldown between kills.
 */
namespace GamePlay.Battle;

/// <summary>A hit may kill at once, but never a hero.</summary>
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
        if (info.defender is not CharState { enemyType: EEnemyType.Normal, IsMain: false } || !CommonUtils.CheckRatio(data.killRatio)) return;
        info.isInstantKill = true;
        // Only a roll that succeeds starts the cooldown; after a failed one the next hit may roll
        // again.
        triggerTime = Now;
    }

    public record struct Data
    {
        public float killRatio;
        [Largest] public float cd;
    }
}
