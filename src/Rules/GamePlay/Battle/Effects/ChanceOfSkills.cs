namespace GamePlay.Battle;

/// <summary>Parameters of an effect that sets off further skills of its owner, but only by chance.</summary>
public record struct ChanceOfSkills
{
    public float ratio;

    /// <summary>The keys of the skills' rows.</summary>
    public List<int>? skillIds;

    /// <summary>Whether the skills act this time.</summary>
    public readonly bool Roll(UnitState owner) => skillIds is { Count: > 0 } && CommonUtils.CheckRatio(ratio) && owner is CharState;
}
