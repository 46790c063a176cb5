using EFunction = ConfigData.EFunction;

namespace Playthrough;

/// <summary>
/// A feature of the lobby, and how somebody goes there from the first tab and uses it once. He throws
/// a <see cref="TourException"/> when it doesn't do what he expects.
/// </summary>
sealed partial record Stop(EFunction Feature, Func<Visitor, Task> Visit)
{
    /// <summary>In the order in which people usually come by.</summary>
    public static readonly Stop[] All =
    [
        new(EFunction.Equip, ImproveGear),
        new(EFunction.ChapterChest, OpenChests),
        new(EFunction.StoreCharge, BuyGems),
        new(EFunction.StoreResource, BuySupplies),
        new(EFunction.StoreDailyOffer, BuyDailyOffers),
        new(EFunction.StorePack, BuyPacks),
        new(EFunction.VipCard, ClaimPerks),
        new(EFunction.Gift3D, LookAtGifts),
        new(EFunction.VersionTips, ReadNews),
        new(EFunction.Weapon, ImproveWeapon),
        new(EFunction.Skin, ImproveOutfit),
        new(EFunction.Pet, RaisePet),
        new(EFunction.ModTask, ReadMissions),
        new(EFunction.Survivor, ReadAlbum),
        new(EFunction.Shelter, BuildRoom),
        new(EFunction.ShelterConditionReward, TakePresents),
        new(EFunction.LevelPass, ClaimPasses),
        new(EFunction.FestivalActivity, VisitFestival),
        new(EFunction.DavuvazuriGift, TryOutfit),
        new(EFunction.CombatSupplyBoxB, LookAtCrate),
        new(EFunction.CustomFund, ChooseGift),
        new(EFunction.WeaponSupply, TakeSupplies),
        new(EFunction.PVP, ReadRanking),
        new(EFunction.DiceGame, RollDice),
        new(EFunction.PetLottery, DrawLots),
        new(EFunction.Power, FindPower),
        new(EFunction.DailyTask, ClaimTasks),
        new(EFunction.Patrol, SendPatrol),
    ];
}
