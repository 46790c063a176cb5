namespace GamePlay.Manager;

/// <summary>Where a video is offered; the publisher knows the places by these names.</summary>
public enum ERewardVideoType
{
    StoreFacilityBox, StoreEquipBox, BagCard, ActivityGift, PowerExchange, QuickPatrol, GoldStore, EveryPeriodStoreEveryDay, EveryPeriodStoreEveryWeek,
    EveryPeriodStoreEveryMonth, EveryPeriodStoreAll, StoreStoneBox1, StoreStoneBox2, StoreEveryDay, UnlockDoor, LearnRefresh, UnlockBag, ChapterDoubleReward,
    Revive, WeaponSupply, UnlockSkin, ShelterConditionReward, ShelterUpgrade, PetSide,
}
