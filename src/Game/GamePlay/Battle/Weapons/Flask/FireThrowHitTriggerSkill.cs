namespace GamePlay.Battle;

/// <summary>With a throw, other skills may fire as well.</summary>
[Effect("FireThrowHitTriggerSkill")]
public sealed class FireThrowHitTriggerSkill : ParamEffect<ChanceOfSkills>
{
    protected override void OnAdd(ChanceOfSkills more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnTriggerRound && data.Roll(context.caster)) EffectSkills.FireNow(context.caster, data.skillIds);
    }
}
