namespace ConfigData;

/// <summary>Whom a skill picks.</summary>
public enum EFindTarget
{
    None = 0,
    Nearly = 1, // the nearest, here and below
    Random = 2,
    RandomInScreen = 3,
    NearlyInScreen = 4,
    FaceTo = 5,
    NearlyOnFloor = 6,
    OnlyPlayer = 7,
}
