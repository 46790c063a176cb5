namespace GamePlay.Battle;

/// <summary>With a round of the skill, others of its owner may fire.</summary>
public abstract class RoundTriggersSkills : ParamEffect<ChanceOfSkills>
{
    protected override void OnAdd(ChanceOfSkills more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnTriggerRound && data.Roll(context.caster)) EffectSkills.FireNow(context.caster, data.skillIds);
    }
}
