namespace GamePlay.AI.Condition;

/// <summary>An opponent of a match stands at something that isn't empty yet. What he could already reach from a ladder waits until he has left that.</summary>
public sealed class CanSearch : RobotCondition
{
    public override bool Check()
    {
        if (pcs!.IsClimbing || pcs.FindSearchPoint() is not { } point) return false;
        Board.Set("curSearchPointId", point.Index);
        return true;
    }
}
