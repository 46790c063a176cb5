namespace GamePlay.Battle;

public enum DamageInfoTag
{
    directDamage = 0,
    periodDamage = 1,
    reflectDamage = 2,
    directHeal = 10,
    periodHeal = 11,
}
