using GamePlay.Battle;

namespace GamePlay.AI.Condition;

/// <summary>He stands at something that isn't empty yet.</summary>
public sealed class CanSearch : RobotCondition
{
    public override bool Check()
    {
        if (pcs!.CheckTriggerType(MapTriggerType.SearchPoint) is not MapSearchArea area) return false;
        Board.Set("curSearchPointId", area.Point.Index);
        return true;
    }
}
