namespace GamePlay.AI.Condition;

/// <summary>None of his skills is ready.</summary>
public sealed class IsAllSkillCd : RobotCondition
{
    public override bool Check() => pcs!.skills.TrueForAll(static skill => !skill.IsCdFinish);
}
