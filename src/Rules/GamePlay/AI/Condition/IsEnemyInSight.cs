namespace GamePlay.AI.Condition;

public sealed class IsEnemyInSight : RobotCondition
{
    public override bool Check() => pcs!.FindEnemies(Board.GetVector("PerceptionRange")).Count > 0;
}
