namespace ConfigData;

/// <summary>How a bullet moves.</summary>
public enum EBulletPath
{
    None = 0,
    Melee = 1,
    Line = 2,
    Throw = 3, // in an arc
    ScreenLine = 4, // straight over the screen, through walls
    Stay = 5,
    Homing = 6,
    Follow = 7, // stays with its owner
}
