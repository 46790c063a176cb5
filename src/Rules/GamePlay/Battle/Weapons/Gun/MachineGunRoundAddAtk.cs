namespace GamePlay.Battle;

/// <summary>Each shot of a magazine hits harder than the one before.</summary>
[Effect("MachineGunRoundAddAtk")]
public sealed class MachineGunRoundAddAtk : ParamEffect<MachineGunRoundAddAtk.Data>
{
    int roundIndex = -1;

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnTriggerRound) roundIndex++;
        else if (context.eventType == EEffectEvent.OnTriggerEnd) roundIndex = -1;
        else if (context.eventType == EEffectEvent.OnCreateBullet) context.bullet!.extendDamageData.baseFinalDelta += data.addDelta * roundIndex;
    }

    public record struct Data
    {
        public float addDelta;
    }
}
