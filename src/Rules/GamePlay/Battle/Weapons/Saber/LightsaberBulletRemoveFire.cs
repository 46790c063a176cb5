namespace GamePlay.Battle;

/// <summary>When the time of a blade in the ring is over, other skills let blades fly off from there.</summary>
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
