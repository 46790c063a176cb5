namespace Engine.Behaviours;

/// <summary>Compares two numbers of the blackboard.</summary>
public sealed class AtMost : ConditionTask
{
    public string Left = "";
    public string Right = "";

    public override bool Check() => Board.GetFloat(Left) <= Board.GetFloat(Right);
}
