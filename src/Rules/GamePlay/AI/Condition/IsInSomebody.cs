namespace GamePlay.AI.Condition;

/// <summary>An opponent of a match has stopped where another hero stands, and has to make room for him. Notes a free place.</summary>
public sealed class IsInSomebody : RobotCondition
{
    public override bool Check()
    {
        if (pcs!.StepAside() is not { } place) return false;
        Board.Set("targetPos", place);
        return true;
    }
}
