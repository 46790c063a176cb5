namespace GamePlay.Battle;

/// <summary>A beam may burn those more who are in a certain state.</summary>
[Effect("LaserMoreDmgByBuff")]
public sealed class LaserMoreDmgByBuff : MoreDmgByBuff;
