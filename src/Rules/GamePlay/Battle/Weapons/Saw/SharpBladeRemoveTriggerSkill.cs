/*
 * When a bullet is removed, passes its last position to the caster's listed skills that are a
 * SharpBladeStaySkill, and triggers them.
 */
namespace GamePlay.Battle;

/// <summary>Where a blade ends, further skills leave theirs.</summary>
[Effect("SharpBladeRemoveTriggerSkill")]
public sealed class SharpBladeRemoveTriggerSkill : ParamEffect<ListOfSkills>
{
    protected override void OnAdd(ListOfSkills more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnRemoveBullet || data.skillIds == null || context.caster is not CharState owner) return;
        foreach (int id in data.skillIds)
        {
            if (EffectSkills.Find(owner, id) is not SharpBladeStaySkill skill) continue;
            // The position has to be stored before the trigger, because the skill's AddBullet
            // places its blade there.
            skill.SetBulletPos(context.bullet!.GetPosition());
            skill.OnTrigger();
        }
    }
}
