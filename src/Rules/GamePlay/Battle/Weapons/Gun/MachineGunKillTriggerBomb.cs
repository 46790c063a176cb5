namespace GamePlay.Battle;

/// <summary>Whom a bullet kills may burst.</summary>
[Effect("MachineGunKillTriggerBomb")]
public sealed class MachineGunKillTriggerBomb : ParamEffect<ChanceOfSkills>
{
    protected override void OnAdd(ChanceOfSkills more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnKillTarget || context.bullet == null || !data.Roll(context.caster)) return;
        EffectSkills.BombAt(context.caster, data.skillIds, context.target!.GetPosition(), context.bullet);
    }
}
