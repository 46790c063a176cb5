namespace GamePlay.Battle;

/// <summary>Bullets may hurt those more who are in a certain state.</summary>
[Effect("MachineGunMoreDmgByBuff")]
public sealed class MachineGunMoreDmgByBuff : MoreDmgByBuff;
