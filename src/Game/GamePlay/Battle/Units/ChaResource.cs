namespace GamePlay.Battle;

/// <summary>Hit points and shield.</summary>
public readonly record struct ChaResource(int hp, int shield);
