namespace GamePlay.Battle;

/// <summary>A hit on him gives the hero speed for a while.</summary>
[GemEffect("HitAddSpeedDelta")]
public sealed class HitAddSpeedDelta : HitAddBuff;
