namespace FrameWork;

/// <summary>
/// The ids of all messages on the bus. Behind an id stands what a receiver gets in its arguments, one after the other; nothing where nothing is
/// said.
/// </summary>
public static class MessageConst
{
    // Framework and screens
    public const int PanelOpen = 10001; // its class (Type)
    public const int PanelClose = 10002; // its class (Type)
    public const int GuideStart = 10003; // which (GuideConst.GuideId)
    public const int GuideFinish = 10004; // which (GuideConst.GuideId)
    public const int ChangeLanguage = 10005; // also when the cloud has changed what the player has: open screens show themselves anew
    public const int NewFunctionUnlock = 10006; // the features (List<EFunction>)
    public const int AnimationGlobalEvent = 10007; // which (AnimationGlobalEvent)

    // The battle
    public const int BattleInited = 20001;
    public const int RefreshBattleSilver = 20002; // how much the hero has (int)
    public const int RefreshBattleBattery = 20003;
    public const int ChangeBattleSpeed = 20004;
    public const int UnlockBag = 20005;
    public const int PlayerDead = 20006;
    public const int ExtractionArrive = 20007;
    public const int LearnSkill = 20008;
    public const int PlayerAlive = 20009;
    public const int StartExtraction = 20010;
    public const int WaveBorn = 20012; // where, the id of its MapBorn (int)
    public const int SkillReduceCD = 20013; // whose, the id of the skill (int); by how many seconds (float)
    public const int DoorBreak = 20014; // the door (MapBlockDoor)
    public const int UnlockRoom = 20015; // the room's id (int)
    public const int BossBorned = 20016; // the boss (EnemyCharState)
    public const int BossKilled = 20017;
    public const int WaveHint = 20018;
    public const int BossHpChanged = 20019;
    public const int BagFullStart = 20020;
    public const int BagFullFinish = 20021;
    public const int HandInFinish = 20022;
    public const int TriggerModTask = 20023;
    public const int ModTaskProgressChanged = 20024;
    public const int ModTaskComplete = 20025;
    public const int PlayerFireMachineBullet = 20026; // how many (int)
    public const int PlayerTakeDamage = 20027; // the life that he lost (int)
    public const int PlayerCloseDevice = 20028;
    public const int PoisonNovaLinkToPlayer = 20029; // whose nova (UnitState)
    public const int PoisonNovaBreakLinkToPlayer = 20030; // whose nova (UnitState)
    public const int PlayerCrossDoor = 20031; // the door's place (Vector2)
    public const int PlayerGetInVehicle = 20032;
    public const int PlayerGetOutVehicle = 20033;
    public const int BattlePause = 20034;
    public const int BattleResume = 20035;
    public const int FixDoorAllow = 20036;
    public const int FixDoorNotAllow = 20037;
    public const int BattleDoorUnlockFinish = 20038; // the door's id (int)
    public const int BattleBlockUnlockFinish = 20039; // the barrier's id (int)
    public const int BattleSearchPointFinish = 20040; // the place's id (int)
    public const int BattleSurvivorUnlockFinish = 20041; // the survivor's PointId (int)
    public const int BattleOperationPause = 20042;
    public const int BattleOperationResume = 20043;
    public const int BattleChangeArea = 20044;
    public const int StartSearchPointBar = 20045; // the place (MapSearchPoint)
    public const int PlayerAddBuff = 20046; // the hero's Id (int)
    public const int BattleEnd = 20050;
    public const int ExtractionArriveGuideFinish = 20051;
    public const int BattleGiveUp = 20052;
    public const int CombatSupplyBoxGroupChanged = 20053;
    public const int UnlockBlock = 20054; // the id of the door or barrier (int)
    public const int BattleSurvivorRescued = 20055; // who (MapSurvivor)
    public const int BattleDoorFixFromBroken = 20056; // the door (MapBlockDoor)

    // Trying out survivors in a battle
    public const int DEBUG_BattleSurvivorSay = 21001;
    public const int DEBUG_BattleSurvivorCheckEnter = 21002;
    public const int DEBUG_BattleSurvivorCheckExit = 21003;

    // A record of the progress has changed
    public const int CardChange = 30001;
    public const int OnTaskDataChanged = 30002;
    public const int ChapterChange = 30003; // the chapter to show (int)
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
    public const int EveryPeriodStoreChanged = 30015; // which shop (EEveryPeriodType)
    public const int StoreCouponChanged = 30016;
    public const int WeaponLevelUp = 30017;
    public const int EquipLowerQuality = 30018;
    public const int StoneDataChanged = 30019; // whether those in the sockets have changed, too (bool)
    public const int UpStoneChanged = 30020; // the slot (EEquipPart), the socket from 0 (int), what lies in it (EQuality)
    public const int DressEquipDataChange = 30021; // the piece's id (int)
    public const int EquipDataChange = 30022; // the piece (EquipData)
    public const int AvatarRefresh = 30023; // the chosen head or frame (int)
    public const int AvatarSelect = 30024; // the head or frame (int)
    public const int NextModTaskGroup = 30025;
    public const int UnlockSkin = 30026;
    public const int DressSkin = 30027;
    public const int LimitedTimeActivityRefresh = 30028;
    public const int ActivityGiftDataChanged = 30029;
    public const int UISkinSelectItemSelect = 30030; // the outfit (int)
    public const int DressSkill = 30031;
    public const int PartialUseCardSkinChange = 30032;
    public const int AddExtReqRvCount = 30033;
    public const int PetDataChanged = 30034; // the pet (int); 0 after a free draw
    public const int PetLotteryDataChanged = 30035;
    public const int PetLotteryPassDataChanged = 30036;
    public const int FestivalActivityChanged = 30037;

    // Something that lobby screens show has changed
    public const int UIPlayerLvUp = 40001;
    public const int UIPlayerExpUp = 40002; // his experience (int)
    public const int UIAvatarChanged = 40003;
    public const int UINameChanged = 40004;
    public const int UIShelterUpgradeFinish = 40010; // the room (int)
    public const int UIShelterRoomGetReward = 40011; // the room (int)
    public const int UIEquipPartLvUp = 40020; // the slot (EEquipPart)
    public const int EquipPartNumericalChanged = 40021; // the slot (EEquipPart); All for several
    public const int UIStonDataChange = 40030; // always true
    public const int UIUpStonDataChange = 40031;
    public const int UIStoneNewChanged = 40032;
    public const int UIAtkChange = 40040; // what it is now (float)
    public const int OnWeaponSupplyActivityChange = 40050;
    public const int OnSkinStarChange = 40060;
    public const int UIWeaponInfoSkinSelect = 40070; // the look's id (int)
    public const int UIWeaponSkinDress = 40080; // whose (EWeaponType)
    public const int UIWeaponSkinUnlock = 40090; // whose (EWeaponType)
    public const int OnExchangeStoreChanged = 40091; // the row that was bought (int)
    public const int UIShelterConditionRewardChanged = 40092;
    public const int RefreshShelterUpgradeTime = 40093; // the room (int)
    public const int ShelterUpgradeTimeFinish = 40094; // the room (int)
    public const int ShelterUpgradeTimeReduce = 40095; // the room (int)
    public const int DavuvazuriGiftChanged = 40096;
    public const int CombatSupplyChanged = 40097;

    // Hooks of the damage calculation, saves and accounts
    public const int BattleCardSelected = 100001;
    public const int BattleLaterCalc = 100002; // the hit (DamageInfo)
    public const int BattleUnitDead = 100003; // who (UnitState)
    public const int BattleWaveEnd = 100004;
    public const int BattleBeforeCalc = 100005; // the hit (DamageInfo)
    public const int BattleMiddleCalc = 100006; // the hit (DamageInfo)
    public const int OnBuffAdd = 100007; // the buff (BuffObj)
    public const int OnBottomMenuChange = 100008; // the tab's feature (EFunction)
    public const int BattleDangerChanged = 100009;
    public const int BattleBagAddItem = 100010; // the thing (BattleMoney.Data)
    public const int BattleZombieDead = 100011; // who (EnemyCharState)
    public const int BattleWaveConditionComplete = 100012; // which (WaveConditionCheck)
    public const int BattleGenEnemy = 100013; // the wave (WaveTemplate.Data)
    public const int BattleGetReward = 100014; // the chapter (int)
    public const int BattleAttackIntentAdd = 100015; // the stage that ends (int)
    public const int BattleUnitKillOther = 100016; // who killed (UnitState), whom (UnitState)
    public const int CloudDataMerged = 100017;
    public const int UserIdChanged = 100018;
}
