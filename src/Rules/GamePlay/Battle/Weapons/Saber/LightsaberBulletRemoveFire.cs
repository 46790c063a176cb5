namespace GamePlay.Battle;

/// <summary>Blades whose time is over fly off.</summary>
[Effect("LightsaberBulletRemoveFire")]
public sealed class LightsaberBulletRemoveFire : ParamEffect<ListOfSkills>
{
    protected override void OnAdd(ListOfSkills more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnRemoveBullet || data.skillIds == null) return;
        foreach (int id in data.skillIds) (EffectSkills.Find(context.caster, id) as LightsaberLineFlySkill)?.AddFlyBullet(context.bullet!);
    }
}
