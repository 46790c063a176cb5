namespace GamePlay.Battle;

/// <summary>A hit on him gives the hero strength for a while.</summary>
[GemEffect("HitAddAtkDelta")]
public sealed class HitAddAtkDelta : HitAddBuff;
