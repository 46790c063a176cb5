namespace GamePlay.AI;

/// <summary>Lets an opponent of a match go to the place that was noted last. Where no way leads he waits.</summary>
public sealed class MoveTo : RobotAction
{
    PathFollower walk = null!;

    protected override void OnInit()
    {
        base.OnInit();
        walk = new(pcs!, Board);
    }

    protected override void OnExecute() => walk.Find(Board.GetVector("targetPos"));

    protected override void OnUpdate()
    {
        if (walk.isToExtraction && walk.Follow()) EndAction(true);
    }
}
