namespace GamePlay.Battle;

/// <summary>The longer a beam burns the same unit, the more it hurts.</summary>
[Effect("LaserSameTargetMoreAtk")]
public sealed class LaserSameTargetMoreAtk : ParamEffect<LaserSameTargetMoreAtk.Data>
{
    const int Nobody = -1;

    /// <summary>Seconds between two steps.</summary>
    const float INTERVAL = 1;

    int targetId = Nobody;
    float time, curDelta;

    public override void Update(float deltaTime) => time += deltaTime;

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHit || context.bullet is not LaserBullet { Index: 0, target: { } target }) return;
        if (targetId == Nobody)
        {
            targetId = target.Id;
            return;
        }
        if (targetId != target.Id)
        {
            targetId = target.Id;
            curDelta = time = 0;
        }
        else if (time >= INTERVAL)
        {
            time -= INTERVAL;
            curDelta += data.addDelta;
        }
        SetKey(EEffectInfoKey.AtkFinalDelta, curDelta);
    }

    public record struct Data
    {
        /// <summary>What each second adds to the factor on the damage.</summary>
        public float addDelta;
    }
}
