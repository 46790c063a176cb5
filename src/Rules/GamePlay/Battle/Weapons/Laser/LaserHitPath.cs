/*
 * Calls AllowHitPath on a beam at its creation event, so beams that already burn when the effect
 * comes are not changed by it.
 */
namespace GamePlay.Battle;

/// <summary>A beam burns everybody on its way.</summary>
[Effect("LaserHitPath")]
public sealed class LaserHitPath : BaseEffect
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnCreateBullet && context.bullet is LaserBullet beam) beam.AllowHitPath();
    }

    public override void AddEffect(string? strParam, UnitState owner) { }
}
