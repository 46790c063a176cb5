namespace GamePlay.Battle;

/// <summary>What an effect can tell its skill's bullets.</summary>
public enum EEffectInfoKey
{
    /// <summary>Added to the factor on the next hit's damage.</summary>
    AtkFinalDelta = 0,
}
