namespace Engine.Behaviours;

/// <summary>Holds while the left number of the blackboard is at most the right one.</summary>
public sealed class AtMost : ConditionTask
{
    public string Left = "";
    public string Right = "";

    public override bool Check() => Board.GetFloat(Left) <= Board.GetFloat(Right);
}
