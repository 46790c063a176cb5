namespace GamePlay.Manager;

/// <summary>Where something is sold; the publisher knows the places by these names.</summary>
public enum PurchaseType
{
    Store, VIPCard, LevelPassChapter, LevelPassPlayerLv, LevelPassPower, Gift3D, Dice, CustomActivity, PetLottery, PetLotteryPass, DavuvazuriGift,
    CombatSupplyBox, Halloween,
}
