namespace ConfigData;

/// <summary>Lines on a weapon's info screen.</summary>
public enum EWeaponProperty
{
    None = 0,
    BulletAttack = 1,
    CD = 2,
    AtkRange = 3,
    BombRange = 4,
    LifeTime = 5,
    BombAttack = 6,
    TrapAttack = 7,
}
