/*
 * Teaches the owner the listed skills when parameters are added, then sets off their bombs at the
 * target's position when a bullet hits.
 */
namespace GamePlay.Battle;

/// <summary>Where the skill's bullets hit, further skills set off their bombs.</summary>
[Effect("CommonHitTriggerBomb")]
public sealed class CommonHitTriggerBomb : ParamEffect<ListOfSkills>
{
    /// <summary>
    /// EffectSkills.BombAt passes over a skill that the owner hasn't learnt.
    /// </summary>
    protected override void OnAdd(ListOfSkills more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHit || context.bullet == null) return;
        EffectSkills.BombAt(context.caster, data.skillIds, context.target!.GetPosition(), context.bullet, context.target);
    }
}
