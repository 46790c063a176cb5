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
        /// <summary>Shares of the time that a laser begins with: the most that it can gain, and what a kill gives.</summary>
        public float max, addDelta;
    }
}
