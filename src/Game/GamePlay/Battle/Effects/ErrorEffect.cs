namespace GamePlay.Battle;

/// <summary>What stands in for an effect whose class is unknown.</summary>
public sealed class ErrorEffect : BaseEffect;
