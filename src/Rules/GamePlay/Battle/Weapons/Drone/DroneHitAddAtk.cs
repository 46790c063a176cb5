namespace GamePlay.Battle;

/// <summary>A drone's lightning hurts more with each strike at the same enemy.</summary>
[Effect("DroneHitAddAtk")]
public sealed class DroneHitAddAtk : ParamEffect<DroneHitAddAtk.Data>
{
    const int Nobody = -1;

    int targetId = Nobody;
    float curDelta;

    public override void Apply(in EffectContext context)
    {
        // Where lightning leaps to afterwards doesn't count.
        if (context is not { eventType: EEffectEvent.OnHit, bullet: ChainLightningBullet { Index: 0, target: { } target } }) return;
        if (targetId == Nobody)
        {
            targetId = target.Id;
            return;
        }
        if (target.Id == targetId || data.keep) curDelta = MathF.Min(curDelta + data.addDelta, data.maxDelta);
        else (targetId, curDelta) = (target.Id, 0);
        SetKey(EEffectInfoKey.AtkFinalDelta, curDelta);
    }

    public record struct Data
    {
        /// <summary>What was gained holds for other enemies, too.</summary>
        public bool keep;
        public float addDelta;
        public float maxDelta;
    }
}
