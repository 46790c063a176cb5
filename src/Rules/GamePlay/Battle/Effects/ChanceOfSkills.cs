namespace GamePlay.Battle;

/// <summary>Parameters of an effect that now and then lets further skills act.</summary>
public record struct ChanceOfSkills : IAdditionOperators<ChanceOfSkills, ChanceOfSkills, ChanceOfSkills>
{
    public float ratio;
    public List<int>? skillIds;

    /// <summary>Whether they act now.</summary>
    public readonly bool Roll(UnitState owner) => skillIds is { Count: > 0 } && CommonUtils.CheckRatio(ratio) && owner is CharState;

    public static ChanceOfSkills operator +(ChanceOfSkills a, ChanceOfSkills b) =>
        new() { ratio = a.ratio + b.ratio, skillIds = EffectSkills.Join(a.skillIds, b.skillIds) };
}
