using ConfigData;

namespace GamePlay.Battle;

/// <summary>Ends buffs of the owner that last until one of his blades hits.</summary>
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
