namespace ConfigData;

/// <summary>What a card teaches.</summary>
public enum EBattleLearnType
{
    None = 0,
    Learn = 1,
    Upgrade = 2,
    Passive = 3,
}
