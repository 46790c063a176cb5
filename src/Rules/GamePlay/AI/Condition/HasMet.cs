namespace GamePlay.AI.Condition;

/// <summary>Somebody is so near that an opponent of a match need not go any nearer.</summary>
public sealed class HasMet : RobotCondition
{
    const float Near = 3;

    public override bool Check() => pcs!.FindOpponents(new(2 * Near)).Count > 0;
}
