namespace GamePlay.Battle;

/// <summary>Lose so much health, and live.</summary>
public sealed class BattleModTask_TakeDamage() : BattleModTask_Count(MessageConst.PlayerTakeDamage);
