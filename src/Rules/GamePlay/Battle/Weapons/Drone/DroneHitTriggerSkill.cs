namespace GamePlay.Battle;

/// <summary>When a drone hits somebody, its other skills fire from there.</summary>
[Effect("DroneHitTriggerSkill")]
public sealed class DroneHitTriggerSkill : ParamEffect<ListOfSkills>
{
    protected override void OnAdd(ListOfSkills more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnHit && context.caster is CharState) EffectSkills.FireNow(context.caster, data.skillIds, context.bullet);
    }
}
