namespace GamePlay.Battle;

/// <summary>Each kill lets all lasers of the hero stay longer.</summary>
[Effect("LaserHitAddLifeTime")]
public sealed class LaserHitAddLifeTime : ParamEffect<LaserHitAddLifeTime.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnKillTarget || context.caster.summoner is not { } summoner) return;
        foreach (UnitState unit in summoner.summonCharList)
            if (unit is LaserCharState laser) laser.LifeTimeDelta = MathF.Min(laser.LifeTimeDelta + data.addDelta, data.max + 1);
    }

    public record struct Data
    {
        /// <summary>The most life that a laser can gain, as a share of what it begins with.</summary>
        public float max;

        /// <summary>The life that a kill gives, as a share of what a laser begins with.</summary>
        public float addDelta;
    }
}
