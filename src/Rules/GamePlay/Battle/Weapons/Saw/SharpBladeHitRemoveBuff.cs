using ConfigData;

namespace GamePlay.Battle;

/// <summary>A hit takes from the owner what he had until then.</summary>
[Effect("SharpBladeHitRemoveBuff")]
public sealed class SharpBladeHitRemoveBuff : ParamEffect<SharpBladeHitRemoveBuff.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHit || data.buffIds == null) return;
        foreach (int id in data.buffIds)
            if (BuffTemplate.Get(id) is { } buff) context.caster.RemoveBuff(buff.BId);
    }

    public record struct Data
    {
        public List<int>? buffIds;
    }
}
