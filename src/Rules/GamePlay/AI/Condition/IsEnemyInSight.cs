namespace GamePlay.AI.Condition;

public sealed class IsEnemyInSight : RobotCondition
{
    public override bool Check() => pcs!.FindOpponents(Board.GetVector("PerceptionRange")).Count > 0;
}
