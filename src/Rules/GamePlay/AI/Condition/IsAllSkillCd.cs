namespace GamePlay.AI.Condition;

/// <summary>None of the skills of an opponent of a match is ready.</summary>
public sealed class IsAllSkillCd : RobotCondition
{
    public override bool Check() => pcs!.skills.TrueForAll(static skill => !skill.IsCdFinish);
}
