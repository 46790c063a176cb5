using GamePlay.Battle;

namespace GamePlay.AI.Condition;

/// <summary>Somebody is near who has a good deal more health left than an opponent of a match: he had better flee.</summary>
public sealed class IsRunAway : RobotCondition
{
    public override bool Check()
    {
        float rate = Board.GetFloat("RunAwayEnemyHpRate");
        foreach (UnitState enemy in pcs!.FindEnemies(new(2 * Board.GetFloat("RunAwayEnemyDistance"))))
            if ((float)enemy.resource.hp / pcs!.resource.hp >= rate) return true;
        return false;
    }
}
