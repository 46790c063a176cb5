namespace GamePlay.Battle;

/// <summary>A door that breaks leaves bombs that hurt.</summary>
[GemEffect("DoorBreakBombAtkEffect")]
public sealed class DoorBreakBombAtkEffect : DoorBreakBombEffect;
