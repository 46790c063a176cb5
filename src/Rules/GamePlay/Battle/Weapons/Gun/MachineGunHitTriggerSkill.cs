namespace GamePlay.Battle;

/// <summary>With a shot, other skills may fire at the same target.</summary>
[Effect("MachineGunHitTriggerSkill")]
public sealed class MachineGunHitTriggerSkill : ParamEffect<ChanceOfSkills>
{
    protected override void OnAdd(ChanceOfSkills more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnAtkEvent && data.Roll(context.caster)) EffectSkills.Volley(context.caster, data.skillIds, context.skill.target);
    }
}
