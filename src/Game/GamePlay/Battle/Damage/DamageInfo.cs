namespace GamePlay.Battle;

public sealed class DamageInfo;
