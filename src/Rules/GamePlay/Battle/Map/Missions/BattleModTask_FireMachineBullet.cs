namespace GamePlay.Battle;

/// <summary>Fire the gun so many times.</summary>
public sealed class BattleModTask_FireMachineBullet() : BattleModTask_Count(MessageConst.PlayerFireMachineBullet);
