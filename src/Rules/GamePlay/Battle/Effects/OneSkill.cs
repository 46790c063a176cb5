namespace GamePlay.Battle;

/// <summary>Parameters of an effect that works through one other skill.</summary>
public record struct OneSkill : IAdditionOperators<OneSkill, OneSkill, OneSkill>
{
    public int skillId;

    public readonly void Learn(UnitState owner)
    {
        if (skillId > 0) owner.LearnSkill(skillId);
    }

    public static OneSkill operator +(OneSkill a, OneSkill b) => new() { skillId = EffectSkills.Latest(a.skillId, b.skillId) };
}
