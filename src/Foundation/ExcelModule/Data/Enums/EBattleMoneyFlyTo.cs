namespace ConfigData;

/// <summary>Where a picked-up item goes.</summary>
public enum EBattleMoneyFlyTo
{
    None = 0,
    Bag = 1,
    Player = 2,
    Special = 3, // its own counter on the screen, as for silver and batteries
}
