/*
 * Learns the bomb's skill when the effect is added, then sets it off at the shield's place once a
 * context says isShieldBreak.
 */
namespace GamePlay.Battle;

/// <summary>The shield bursts when it breaks.</summary>
[Effect("ShieldBreakBomb")]
public sealed class ShieldBreakBomb : ParamEffect<OneSkill>
{
    protected override void OnAdd(OneSkill more, UnitState owner) => more.Learn(owner);

    public override void Apply(in EffectContext context)
    {
        if (context.isShieldBreak) EffectSkills.BombAt(context.caster, data.skillId, context.caster.ShieldPlace(), null);
    }
}
