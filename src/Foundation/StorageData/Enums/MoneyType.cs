/// <summary>The currencies and items that code knows by name.</summary>
public enum MoneyType
{
    None = 0, Coin = 1, Gold = 2, ChallengeTicket = 3, Wood = 4, Power = 5, Gem = 6, PetFood = 7, PetSummonCard = 8, GoldenCrystal = 9, Crystal = 10,
    PetEventDrawTicket = 11, PetEventPoints = 12, PetSoul = 13, SweepTicket = 14, UniversalShard = 16, IronOreOre = 17, TungstenOre = 18,
    Piranha = 19, DogFish = 20, SeaBass = 21, JuamZhou = 22, JuZi = 23, GaoTou = 24, TieChan = 25, YuGou = 26, ChuiZi = 27, Dice = 28, Shell = 29,
    Pearl = 30, Stone = 39, Halloween = 51, HalloweenHead = 52, RandomWeaponPiece = 1001, FacilityOtherPiece = 1002, FacilityPiece = 1003,
    RandomPartPiece = 1004, RandomEpicStone = 2004, RandomLegendStone = 2005, RandomMythicStone = 2006, RandomGenesisStone = 2007, Survivor = 3000,
    WashStone = 9001, DiceShortCut = 9002, Exp = 10000,
}
