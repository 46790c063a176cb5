using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>Stands still at something until it is empty, or somebody has pushed him away.</summary>
public sealed class Search : RobotAction
{
    /// <summary>Kept itself: boxes and search points may have the same number.</summary>
    SearchPointBase? point;

    protected override void OnExecute()
    {
        DLog.Log("搜索状态 OnExecute");
        point = pcs!.FindSearchPoint();
        if (point == null)
        {
            EndAction(false);
            return;
        }
        Board.Set("curSearchPointId", point.Index);
        pcs!.OnEndMove();
    }

    protected override void OnUpdate()
    {
        if (point!.IsFinish) EndAction(true);
        else if (pcs!.FindSearchPoint() != point) EndAction(false);
    }
}
