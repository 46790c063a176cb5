namespace GamePlay.Battle;

/// <summary>Parameters of an effect that works through one other skill.</summary>
public record struct OneSkill
{
    public int skillId;

    public readonly void Learn(UnitState owner)
    {
        if (skillId > 0) owner.LearnSkill(skillId);
    }
}
