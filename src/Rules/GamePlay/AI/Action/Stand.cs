namespace GamePlay.AI;

/// <summary>Stands still until the tree has something else to do. His skills fire by themselves.</summary>
public sealed class Stand : RobotAction
{
    protected override void OnExecute() => pcs!.OnEndMove();
}
