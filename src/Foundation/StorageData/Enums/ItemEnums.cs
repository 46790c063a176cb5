public enum EItemType { Money, Equip, Stone, WeaponMod }

public enum RandomType { Item, Equip, Stone }

public enum ERewardState { Lock, CanGet, Got }

public enum PurchaseState { Success, Next }

/// <summary>Where in the shop a jump leads.</summary>
public enum OpenStoreJumpType { Equip, Stone, Material, Gem, Gold, Coupon, ChapterPack }

public enum KingStatus { Stay, CanSummon, Summoned, Dead }

/// <summary>The tabs of the equipment screen.</summary>
public enum EquipSwitch { Equip, Skin, Stone }

/// <summary>What a piece of equipment can give back.</summary>
public enum EquipDownType { Quality, Level }

public enum SkinPos { Suit, Head, Back, Weapon, Face }

public enum SortType { Quality, Level, Part }

public enum StoneSortType { Quality, Part }

public enum ESkinSuitId { ArcLight = 7, Pirate = 8 }
