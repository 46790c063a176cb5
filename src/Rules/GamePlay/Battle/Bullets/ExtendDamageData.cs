namespace GamePlay.Battle;

/// <summary>What cards add to the damage of one bullet.</summary>
public record struct ExtendDamageData(float baseFinalDelta, float effectAddDelta, float critRatio)
{
    public readonly float FinalDelta => baseFinalDelta + effectAddDelta;
}
