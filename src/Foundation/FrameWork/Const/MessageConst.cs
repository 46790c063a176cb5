namespace FrameWork;

/// <summary>The ids of all messages on the bus.</summary>
public static class MessageConst
{
    // Framework and screens
    public const int PanelOpen = 10001;
    public const int PanelClose = 10002;
    public const int GuideStart = 10003;
    public const int GuideFinish = 10004;
    public const int ChangeLanguage = 10005;
    public const int NewFunctionUnlock = 10006;
    public const int AnimationGlobalEvent = 10007;

    // The battle
    public const int BattleInited = 20001;
    public const int RefreshBattleSilver = 20002;
    public const int RefreshBattleBattery = 20003;
    public const int ChangeBattleSpeed = 20004;
    public const int UnlockBag = 20005;
    public const int PlayerDead = 20006;
    public const int ExtractionArrive = 20007;
    public const int LearnSkill = 20008;
    public const int PlayerAlive = 20009;
    public const int StartExtraction = 20010;
    public const int WaveBorn = 20012;
    public const int SkillReduceCD = 20013;
    public const int DoorBreak = 20014;
    public const int UnlockRoom = 20015;
    public const int BossBorned = 20016;
    public const int BossKilled = 20017;
    public const int WaveHint = 20018;
    public const int BossHpChanged = 20019;
    public const int BagFullStart = 20020;
    public const int BagFullFinish = 20021;
    public const int HandInFinish = 20022;
    public const int TriggerModTask = 20023;
    public const int ModTaskProgressChanged = 20024;
    public const int ModTaskComplete = 20025;
    public const int PlayerFireMachineBullet = 20026;
    public const int PlayerTakeDamage = 20027;
    public const int PlayerCloseDevice = 20028;
    public const int PoisonNovaLinkToPlayer = 20029;
    public const int PoisonNovaBreakLinkToPlayer = 20030;
    public const int PlayerCrossDoor = 20031;
    public const int PlayerGetInVehicle = 20032;
    public const int PlayerGetOutVehicle = 20033;
    public const int BattlePause = 20034;
    public const int BattleResume = 20035;
    public const int FixDoorAllow = 20036;
    public const int FixDoorNotAllow = 20037;
    public const int BattleDoorUnlockFinish = 20038;
    public const int BattleBlockUnlockFinish = 20039;
    public const int BattleSearchPointFinish = 20040;
    public const int BattleSurvivorUnlockFinish = 20041;
    public const int BattleOperationPause = 20042;
    public const int BattleOperationResume = 20043;
    public const int BattleChangeArea = 20044;
    public const int StartSearchPointBar = 20045;
    public const int PlayerAddBuff = 20046;
    public const int BattleEnd = 20050;
    public const int ExtractionArriveGuideFinish = 20051;
    public const int BattleGiveUp = 20052;
    public const int CombatSupplyBoxGroupChanged = 20053;
    public const int UnlockBlock = 20054;
    public const int BattleSurvivorRescued = 20055;
    public const int BattleDoorFixFromBroken = 20056;

    // Trying out survivors in a battle
    public const int DEBUG_BattleSurvivorSay = 21001;
    public const int DEBUG_BattleSurvivorCheckEnter = 21002;
    public const int DEBUG_BattleSurvivorCheckExit = 21003;

    // A record of the progress has changed
    public const int CardChange = 30001;
    public const int OnTaskDataChanged = 30002;
    public const int ChapterChange = 30003;
    public const int ChapterChestClaim = 30004;
    public const int SurvivorClaim = 30005;
    public const int PowerExchangeChanged = 30006;
    public const int RefreshTopPower = 30007;
    public const int PatrolGetRewardClaim = 30008;
    public const int PatrolGetRewardQuick = 30009;
    public const int MoneyChanged = 30010;
    public const int ContinuePop = 30011;
    public const int Gift3DChanged = 30012;
    public const int LevelPassChanged = 30013;
    public const int ChapterPackChanged = 30014;
    public const int EveryPeriodStoreChanged = 30015;
    public const int StoreCouponChanged = 30016;
    public const int WeaponLevelUp = 30017;
    public const int EquipLowerQuality = 30018;
    public const int StoneDataChanged = 30019;
    public const int UpStoneChanged = 30020;
    public const int DressEquipDataChange = 30021;
    public const int EquipDataChange = 30022;
    public const int AvatarRefresh = 30023;
    public const int AvatarSelect = 30024;
    public const int NextModTaskGroup = 30025;
    public const int UnlockSkin = 30026;
    public const int DressSkin = 30027;
    public const int LimitedTimeActivityRefresh = 30028;
    public const int ActivityGiftDataChanged = 30029;
    public const int UISkinSelectItemSelect = 30030;
    public const int DressSkill = 30031;
    public const int PartialUseCardSkinChange = 30032;
    public const int AddExtReqRvCount = 30033;
    public const int PetDataChanged = 30034;
    public const int PetLotteryDataChanged = 30035;
    public const int PetLotteryPassDataChanged = 30036;
    public const int FestivalActivityChanged = 30037;

    // Something that lobby screens show has changed
    public const int UIPlayerLvUp = 40001;
    public const int UIPlayerExpUp = 40002;
    public const int UIAvatarChanged = 40003;
    public const int UINameChanged = 40004;
    public const int UIShelterUpgradeFinish = 40010;
    public const int UIShelterRoomGetReward = 40011;
    public const int UIEquipPartLvUp = 40020;
    public const int EquipPartNumericalChanged = 40021;
    public const int UIStonDataChange = 40030;
    public const int UIUpStonDataChange = 40031;
    public const int UIStoneNewChanged = 40032;
    public const int UIAtkChange = 40040;
    public const int OnWeaponSupplyActivityChange = 40050;
    public const int OnSkinStarChange = 40060;
    public const int UIWeaponInfoSkinSelect = 40070;
    public const int UIWeaponSkinDress = 40080;
    public const int UIWeaponSkinUnlock = 40090;
    public const int OnExchangeStoreChanged = 40091;
    public const int UIShelterConditionRewardChanged = 40092;
    public const int RefreshShelterUpgradeTime = 40093;
    public const int ShelterUpgradeTimeFinish = 40094;
    public const int ShelterUpgradeTimeReduce = 40095;
    public const int DavuvazuriGiftChanged = 40096;
    public const int CombatSupplyChanged = 40097;

    // Hooks of the damage calculation, saves and accounts
    public const int BattleCardSelected = 100001;
    public const int BattleLaterCalc = 100002;
    public const int BattleUnitDead = 100003;
    public const int BattleWaveEnd = 100004;
    public const int BattleBeforeCalc = 100005;
    public const int BattleMiddleCalc = 100006;
    public const int OnBuffAdd = 100007;
    public const int OnBottomMenuChange = 100008;
    public const int BattleDangerChanged = 100009;
    public const int BattleBagAddItem = 100010;
    public const int BattleZombieDead = 100011;
    public const int BattleWaveConditionComplete = 100012;
    public const int BattleGenEnemy = 100013;
    public const int BattleGetReward = 100014;
    public const int BattleAttackIntentAdd = 100015;
    public const int BattleUnitKillOther = 100016;
    public const int CloudDataMerged = 100017;
    public const int UserIdChanged = 100018;
}
