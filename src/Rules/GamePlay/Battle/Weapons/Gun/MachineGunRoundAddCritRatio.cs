namespace GamePlay.Battle;

/// <summary>Each shot of a magazine has a better chance of a critical hit than the one before.</summary>
[Effect("MachineGunRoundAddCritRatio")]
public sealed class MachineGunRoundAddCritRatio : ParamEffect<MachineGunRoundAddCritRatio.Data>
{
    int roundIndex = -1;

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnTriggerRound) roundIndex++;
        else if (context.eventType == EEffectEvent.OnTriggerEnd) roundIndex = -1;
        else if (context.eventType == EEffectEvent.OnCreateBullet) context.bullet!.extendDamageData.critRatio += data.addDelta * roundIndex;
    }

    public record struct Data
    {
        public float addDelta;
    }
}
