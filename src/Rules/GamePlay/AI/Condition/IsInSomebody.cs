namespace GamePlay.AI.Condition;

/// <summary>An opponent of a match rests in another hero, and has to make room for him. Notes where there is some.</summary>
public sealed class IsInSomebody : RobotCondition
{
    public override bool Check()
    {
        if (pcs!.StepAside() is not { } place) return false;
        Board.Set("targetPos", place);
        return true;
    }
}
