namespace GamePlay.Battle;

/// <summary>Each kill shortens the wait for everything that its owner throws.</summary>
[Effect("FireThrowKillReduceThrowCD")]
public sealed class FireThrowKillReduceThrowCD : ParamEffect<FireThrowKillReduceThrowCD.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnKillTarget) return;
        List<SkillObj> skills = context.caster.skills;
        for (int i = 0; i < skills.Count; i++)
            if (skills[i] is ThrowSkill { isFire: false } skill) skill.ReduceCD(skill.CdMax * data.delta);
    }

    public record struct Data
    {
        /// <summary>The share of the whole cooldown.</summary>
        public float delta;
    }
}
