using ConfigData;

namespace GamePlay.Battle;

/// <summary>Critical hits of bullets and blasts leave a buff. What a buff does by itself doesn't, or bleeding would feed itself.</summary>
[Effect("LightsaberBulletCritAddBuff")]
public sealed class LightsaberBulletCritAddBuff : ParamEffect<LightsaberBulletCritAddBuff.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context is not { eventType: EEffectEvent.OnAtkCrit } or { bullet: null, bomb: null } || data.buffIds == null) return;
        foreach (int id in data.buffIds)
            if (BuffTemplate.Get(id) is { } buff) context.target!.AddBuff(context.caster, context.skill, buff);
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public List<int>? buffIds;

        public static Data operator +(Data a, Data b) => new() { buffIds = EffectSkills.Join(a.buffIds, b.buffIds) };
    }
}
