using GamePlay.Battle;

namespace GamePlay.AI.Condition;

/// <summary>He stands at something that isn't empty yet. What he could already reach from a ladder waits until he has left that.</summary>
public sealed class CanSearch : RobotCondition
{
    public override bool Check()
    {
        if (pcs!.IsClimbing || pcs.CheckTriggerType(MapTriggerType.SearchPoint) is not MapSearchArea area) return false;
        Board.Set("curSearchPointId", area.Point.Index);
        return true;
    }
}
