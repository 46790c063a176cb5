namespace GamePlay.Battle;

/// <summary>What a hit does: it hurts or heals, at once or as the tick of a buff, or throws damage back.</summary>
public enum DamageInfoTag
{
    directDamage = 0,
    periodDamage = 1,
    reflectDamage = 2,
    directHeal = 10,
    periodHeal = 11,
}
