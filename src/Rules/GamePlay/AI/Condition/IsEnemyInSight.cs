namespace GamePlay.AI.Condition;

/// <summary>An opponent of a match knows where somebody is, though he may not see him yet.</summary>
public sealed class IsEnemyInSight : RobotCondition
{
    public override bool Check() => pcs!.FindOpponents(Board.GetVector("PerceptionRange")).Count > 0;
}
