using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>Lets an opponent of a match stand still at something until it is empty, or somebody has pushed him away.</summary>
public sealed class Search : RobotAction
{
    /// <summary>What he searches. Its number isn't enough: boxes and search points may have the same.</summary>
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
