namespace GamePlay.Battle;

/// <summary>Whom the ice hits may set off further blasts.</summary>
[Effect("IceThrowFirstBomb")]
public sealed class IceThrowFirstBomb : ParamEffect<ChanceOfSkills>
{
    protected override void OnAdd(ChanceOfSkills more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnHit && data.Roll(context.caster))
            EffectSkills.BombAt(context.caster, data.skillIds, context.target!.GetPosition(), context.bullet);
    }
}
