namespace GamePlay.Battle;

/// <summary>Parameters of an effect that now and then lets further skills act.</summary>
public record struct ChanceOfSkills
{
    public float ratio;
    public List<int>? skillIds;

    /// <summary>Whether they act now.</summary>
    public readonly bool Roll(UnitState owner) => skillIds is { Count: > 0 } && CommonUtils.CheckRatio(ratio) && owner is CharState;
}
