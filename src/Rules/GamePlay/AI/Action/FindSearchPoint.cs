namespace GamePlay.AI;

/// <summary>Notes what an opponent of a match searches next.</summary>
public sealed class FindSearchPoint : RobotAction
{
    SearchPoints points = null!;

    protected override void OnInit()
    {
        base.OnInit();
        points = new(pcs!, Board);
    }

    protected override void OnExecute()
    {
        DLog.Log("寻找搜索点 OnExecute");
        EndAction(points.Choose());
    }
}
