namespace GamePlay.AI;

/// <summary>Lets an opponent of a match stand still until the tree has something else to do: his skills fire by themselves. Nobody stops on a ladder.</summary>
public sealed class Stand : RobotAction
{
    protected override void OnExecute()
    {
        if (pcs!.IsClimbing) EndAction(false);
        else pcs!.OnEndMove();
    }
}
