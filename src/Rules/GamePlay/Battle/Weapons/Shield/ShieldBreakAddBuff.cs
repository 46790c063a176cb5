/*
 * Goes by the context's isShieldBreak flag instead of an event type; a buffId without a template
 * gives nothing.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>A broken shield leaves its owner a buff.</summary>
[Effect("ShieldBreakAddBuff")]
public sealed class ShieldBreakAddBuff : ParamEffect<ShieldBreakAddBuff.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.isShieldBreak && BuffTemplate.Get(data.buffId) is { } buff) context.caster.AddBuff(context.caster, context.skill, buff);
    }

    public record struct Data
    {
        public int buffId;
    }
}
