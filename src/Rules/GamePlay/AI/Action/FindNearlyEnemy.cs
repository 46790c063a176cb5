using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>Notes where an opponent of a match meets the nearest enemy.</summary>
public sealed class FindNearlyEnemy : RobotAction
{
    protected override void OnExecute()
    {
        DLog.Log("寻找最近的敌人 OnExecute");
        UnitState? enemy = pcs!.Nearest(pcs!.FindOpponents(Board.GetVector("PerceptionRange")));
        if (enemy != null) Board.Set("targetPos", pcs!.PlaceToMeet(enemy));
        EndAction(enemy != null);
    }
}
