namespace ConfigData;

/// <summary>What an item of a battle is good for.</summary>
public enum EBattleMoneyType
{
    None = 0,
    Money = 1,
    Skill = 2, // opens a choice of cards
    Recovery = 3,
    MoneyExchange = 4,
    StoneExchange = 5,
    WeaponMods = 6,
    AdvancedWeaponMods = 7,
    Learn = 8, // teaches one card at once
}
