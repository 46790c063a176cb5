namespace GamePlay.Battle;

/// <summary>Gives the hero speed for a while when he is hit.</summary>
[GemEffect("HitAddSpeedDelta")]
public sealed class HitAddSpeedDelta : HitAddBuff;
