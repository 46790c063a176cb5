namespace GamePlay.Battle;

/// <summary>A door that breaks leaves bombs that weaken.</summary>
[GemEffect("DoorBreakBombBuffEffect")]
public sealed class DoorBreakBombBuffEffect : DoorBreakBombEffect;
