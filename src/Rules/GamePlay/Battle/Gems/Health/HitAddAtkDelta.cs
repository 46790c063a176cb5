namespace GamePlay.Battle;

/// <summary>Gives the hero strength for a while when he is hit.</summary>
[GemEffect("HitAddAtkDelta")]
public sealed class HitAddAtkDelta : HitAddBuff;
