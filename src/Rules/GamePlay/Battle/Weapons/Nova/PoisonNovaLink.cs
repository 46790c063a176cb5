/*
 * OnAdd learns the linking skill once, gives it the main skill's clouds and unlocks the kinds of
 * link; Apply then reports to it clouds that are made or removed.
 */
namespace GamePlay.Battle;

/// <summary>Lets another skill link the clouds to each other, and to their owner.</summary>
[Effect("PoisonNovaLink")]
public sealed class PoisonNovaLink : ParamEffect<PoisonNovaLink.Data>
{
    PoisonNovaLinkSkill? linkSkill;
    int mainSkillId;

    public override void OnCreate(EffectCreateData createData) => mainSkillId = createData.skillId;

    protected override void OnAdd(Data more, UnitState owner)
    {
        // Data with a skillId of 0 skip this and only unlock more on the skill learned before.
        if (more.skillId > 0 && linkSkill == null)
        {
            owner.LearnSkill(more.skillId);
            linkSkill = EffectSkills.Find(owner, more.skillId) as PoisonNovaLinkSkill;
            // Hands over the list itself, not a copy, and before the Allow calls, which look
            // through it for clouds to link.
            if (owner.GetSkillObj(mainSkillId) is { } nova) linkSkill?.OnLearned(nova.fireBulletList);
        }
        if (more.toOther) linkSkill?.AllowLinkNova();
        if (more.toPlayer) linkSkill?.AllowLinkOwner();
    }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnCreateBullet) linkSkill?.OnAddNova(context.bullet!);
        else if (context.eventType == EEffectEvent.OnRemoveBullet) linkSkill?.OnRemoveNova(context.bullet!);
    }

    public record struct Data
    {
        /// <summary>The skill that links.</summary>
        public int skillId;
        public bool toPlayer, toOther;
    }
}
