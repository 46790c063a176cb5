namespace GamePlay.AI.Condition;

/// <summary>Somebody is so near that he need not go any nearer.</summary>
public sealed class HasMet : RobotCondition
{
    const float Near = 3;

    public override bool Check() => pcs!.FindOpponents(new(2 * Near)).Count > 0;
}
