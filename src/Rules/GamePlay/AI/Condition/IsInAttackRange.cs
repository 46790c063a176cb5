using GamePlay.Battle;

namespace GamePlay.AI.Condition;

/// <summary>One of the skills of an opponent of a match reaches somebody.</summary>
public sealed class IsInAttackRange : RobotCondition
{
    public override bool Check()
    {
        foreach (SkillObj skill in pcs!.skills)
            if (BattleManager.Instance.units.FindFirstTarget(skill) != null) return true;
        return false;
    }
}
