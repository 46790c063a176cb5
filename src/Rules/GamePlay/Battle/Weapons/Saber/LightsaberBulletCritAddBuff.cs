using ConfigData;

namespace GamePlay.Battle;

/// <summary>Critical hits leave a buff. Those of the buff itself don't: it would never end.</summary>
[Effect("LightsaberBulletCritAddBuff")]
public sealed class LightsaberBulletCritAddBuff : ParamEffect<LightsaberBulletCritAddBuff.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnAtkCrit || data.buffIds == null || (context.bullet == null && context.bomb == null)) return;
        foreach (int id in data.buffIds)
            if (BuffTemplate.Get(id) is { } buff) context.target!.AddBuff(context.caster, context.skill, buff);
    }

    public record struct Data
    {
        public List<int>? buffIds;
    }
}
