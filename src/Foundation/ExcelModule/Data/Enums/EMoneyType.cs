namespace ConfigData;

/// <summary>What the player gets when he is given a kind of money.</summary>
public enum EMoneyType
{
    None = 0,
    RandomStone = 1,
    RandomWeaponPiece = 2,
    WeaponPiece = 3,
    PartPiece = 4,
    RandomPartPiece = 5,
}
