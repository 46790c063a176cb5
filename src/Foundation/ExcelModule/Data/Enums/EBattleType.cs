namespace ConfigData;

/// <summary>Against whom a battle goes.</summary>
public enum EBattleType
{
    PVE = 0,
    PVP = 1,
}
