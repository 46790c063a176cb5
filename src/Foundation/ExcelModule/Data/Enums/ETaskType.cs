/*
 * Tells which deed of the player a task counts, such as logins, kills or spent gems; an unset
 * field reads None.
 */
namespace ConfigData;

/// <summary>What tasks count.</summary>
public enum ETaskType
{
    None = 0,
    Login = 1,
    CostGem = 2,
    PlayChapter = 3,
    KillEnemy = 4,
    WatchVideo = 5,
    UpgradeEquip = 6,
    MergeStone = 7,
    CostPower = 8,
    ArriveChapter = 9,
    DressedStoneCount = 10,
    QuickPatrol = 11,
    WeaponAllLevel = 12,
    RescueSurvivor = 13,
    BuyNormalStoneBox = 14,
    BuyGoldenStoneBox = 15,
}
