/*
 * Compares the shield with its maximum at each change; the base class's Switch acts only when the
 * answer flips.
 */
using System.Runtime.InteropServices;

namespace GamePlay.Battle;

/// <summary>Buffs as long as the shield is full.</summary>
[Effect("ShieldMaxWithBuff")]
public sealed class ShieldMaxWithBuff : ShieldBuffs<ShieldMaxWithBuff.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnShieldChanged) Check(context.caster);
    }

    /// <summary>
    /// A null list becomes an empty span, so no buff is touched.
    /// </summary>
    protected override void Check(UnitState owner) => Switch(owner.resource.shield >= owner.chaProp.shield, CollectionsMarshal.AsSpan(data.buffIds));

    public record struct Data
    {
        public List<int>? buffIds;
    }
}
