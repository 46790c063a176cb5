/// <summary>What a thing is that a battle's result gives.</summary>
public enum EItemType { Money, Equip, Stone, WeaponMod }

/// <summary>What a draw from a shop's box gives.</summary>
public enum RandomType { Item, Equip, Stone }

/// <summary>How far a chest is: not earned yet, to be taken, taken.</summary>
public enum ERewardState { Lock, CanGet, Got }

/// <summary>Where in the shop a jump leads.</summary>
public enum OpenStoreJumpType { Equip, Stone, Material, Gem, Gold, Coupon, ChapterPack }

/// <summary>The tabs of the equipment screen.</summary>
public enum EquipSwitch { Equip, Skin, Stone }

/// <summary>What a piece of equipment can give back.</summary>
public enum EquipDownType { Quality, Level }

/// <summary>The orders in which the player can have his equipment listed.</summary>
public enum SortType { Quality, Level, Part }

/// <summary>The orders in which the player can have his gems listed.</summary>
public enum StoneSortType { Quality, Part }

/// <summary>Skins whose skill has a figure of its own on the skin screen.</summary>
public enum ESkinSuitId { ArcLight = 7, Pirate = 8 }

// Nothing uses these yet.
public enum PurchaseState { Success, Next }
public enum KingStatus { Stay, CanSummon, Summoned, Dead }
public enum SkinPos { Suit, Head, Back, Weapon, Face }
