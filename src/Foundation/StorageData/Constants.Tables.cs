/*
 * Holds the game's tuning numbers, asset names, rewards and per-quality lookups as static values,
 * so that other code reads them here instead of going to the table rows. Init must run after the
 * Global and Quality tables are loaded and before the first read; until then numbers are 0 and
 * texts, arrays and lists are empty. It copies the Global row field by field, converts a few
 * values on the way, and ends with FillQualities, which rebuilds the lookups from the Quality
 * table. A later Init replaces the values for every reader at once, but a value that a caller has
 * stored for itself stays as it was.
 */
using ConfigData;

// What the tables give.
public static partial class Constants
{
    // Timed interactions in battle
    public static float EXTRACTION_WAIT_TIME { get; private set; }
    /// <summary>
    /// Holds the default value of its type until Init has run, which cannot be told apart from a
    /// table that really gives that value. The same goes for the other bar qualities of this group.
    /// </summary>
    public static EQuality EXTRACTION_BAR_QUALITY { get; private set; }
    public static float EXTRACTION_BAR_TIME { get; private set; }
    public static EQuality SURVIVOR_BAR_QUALITY { get; private set; }
    public static float SURVIVOR_BAR_TIME { get; private set; }
    public static EQuality UNLOCK_BLOCK_BAR_QUALITY { get; private set; }
    public static float UNLOCK_BLOCK_BAR_TIME { get; private set; }
    /// <summary>
    /// The one number Init changes by arithmetic: it is the inverse of the table's
    /// BlockCostMoneySpeed, so a higher speed in the table makes this smaller.
    /// </summary>
    public static float BLOCK_COST_MONEY_ONE_TIME { get; private set; }
    public static EQuality SIGNAL_TRANSMITTER_BAR_QUALITY { get; private set; }
    public static float SIGNAL_TRANSMITTER_BAR_TIME { get; private set; }
    public static EQuality SCIENTIFIC_DEVICE_BAR_QUALITY { get; private set; }
    public static float SCIENTIFIC_DEVICE_BAR_TIME { get; private set; }
    public static EQuality VEHICLE_ON_BAR_QUALITY { get; private set; }
    public static float VEHICLE_ON_BAR_TIME { get; private set; }
    public static EQuality PORTAL_BAR_QUALITY { get; private set; }
    public static float PORTAL_BAR_TIME { get; private set; }
    public static float LIFE_SUPREME_SEARCH_SPEED_DELTA { get; private set; }
    public static float PLAYER_BOX_TIME_DELTA { get; private set; }

    // Battle objects and effects
    public static string HIT_NUM_PREFAB { get; private set; } = "";
    /// <summary>
    /// The texts of this group start empty, and Init turns a null from the table into an empty text
    /// too. Readers can therefore test for emptiness alone when an asset may be absent.
    /// </summary>
    public static string SIGNAL_FLARE_PREFAB { get; private set; } = "";
    public static string DOOR_HIT_EFFECT { get; private set; } = "";
    public static string SEARCH_DROP_PREFAB { get; private set; } = "";
    public static string PLAYER_BOX_PREFAB { get; private set; } = "";
    public static string MAP_FLY_PREFAB { get; private set; } = "";
    public static string REVIVE_EFFECT_PATH { get; private set; } = "";
    public static string RECOVERY_HP_EFFECT { get; private set; } = "";
    public static string ATK_UP_EFFECT { get; private set; } = "";
    public static string SIGNAL_TRANSMITTER_PREFAB { get; private set; } = "";
    public static string SCIENTIFIC_DEVICE_PREFAB { get; private set; } = "";
    public static string DROP_ADVANCED_MOD_PREFAB { get; private set; } = "";
    public static string EXTRACTION_BOMB_PREFAB { get; private set; } = "";
    public static string ENEMY_DIE_BLOOD_PREFAB { get; private set; } = "";
    public static string ENEMY_DIE_DISSOLVE_MAT { get; private set; } = "";

    // Battle rules
    public static float[] BATTLE_SPEEDS { get; private set; } = [];
    /// <summary>
    /// Empty until Init has run, so an index into it would throw before then. Its length comes from
    /// the table and nothing here ties it to the length of BATTLE_SPEEDS; check each array against
    /// its own length.
    /// </summary>
    public static float[] LIFE_SUPREME_BATTLE_SPEEDS { get; private set; } = [];
    public static float FIX_DOOR_INTERVAL { get; private set; }
    public static int DOOR_HP_MAX { get; private set; }
    public static int FIX_DOOR_HP { get; private set; }
    public static int QUALITY_MAX { get; private set; }
    public static int LEARN_SHOW_COUNT { get; private set; }
    public static int LEARN_BASE_REROLL_MAX { get; private set; }
    public static float CHARACTER_PROPERTY_MIN_SPEED_DELTA { get; private set; }
    public static float CHARACTER_PROPERTY_MIN_CD { get; private set; }
    public static int SURVIVOR_SHOW_MAX { get; private set; }
    public static int SURVIVOR_SHOW_MAX_B { get; private set; }
    public static float SURVIVOR_MOVE_SPEED { get; private set; }
    public static int BATTERY_MAX { get; private set; }
    public static float REVIVE_TIME { get; private set; }
    public static int BATTLE_VIDEO_REVIVE_COUNT { get; private set; }
    public static int REVIVE_NUM_BY_MONTH_CARD { get; private set; }
    public static float BATTLE_ENEMY_SHOW_LV_RATIO { get; private set; }
    /// <summary>
    /// A whole number in spite of the ending PREFAB, which marks a text elsewhere in this class. It
    /// comes from the table's BattleAddPlayerExp.
    /// </summary>
    public static int BATTLE_ADD_PLAYER_EXP_PREFAB { get; private set; }
    public static Int2 NORMAL_ENEMY_DROP_SLIVER { get; private set; }
    public static int WAVE_ID_CHAPTER_PROGRESS_PERCENT { get; private set; }
    public static int SCIENTIFIC_DEVICE_CHAR_ID { get; private set; }
    public static float EXTRACTION_BOMB_SPACING { get; private set; }
    public static float EXTRACTION_BOMB_INTERVAL { get; private set; }
    public static int BATTLE_LEARN_AD_UNLOCK_LEVEL { get; private set; }

    // Battle bag
    public static int BAG_DEFAULT_COUNT { get; private set; }
    public static int BAG_ADD_MAX { get; private set; }
    public static int BAG_WIDTH { get; private set; }
    /// <summary>
    /// Named BagHeight in the table, while the width keeps the same name on both sides. Search for
    /// both names when the bag's size is to change.
    /// </summary>
    public static int BASE_BAG_HEIGHT { get; private set; }
    public static Float2 BAG_DROP_SEARCH_AREA { get; private set; }
    public static Int2 BAG_SAFE_AREA { get; private set; }
    public static Int2 ROBOT_BAG_SAFE_AREA { get; private set; }

    // Pets in battle
    public static float PET_STATE_CHECK_INTERVAL { get; private set; }
    /// <summary>
    /// The table calls this and the maximum PetNearPlayerDistanceMin and PetNearPlayerDistanceMax.
    /// That the minimum lies below the maximum is up to the table; Init copies both without
    /// comparing them.
    /// </summary>
    public static float NEAR_PLAYER_DISTANCE_MIN { get; private set; }
    public static float NEAR_PLAYER_DISTANCE_MAX { get; private set; }
    public static float PET_FOLLOW_SPACING { get; private set; }
    public static float PET_FLY_FOLLOW_HEIGHT { get; private set; }

    // Stamina
    public static int POWER_AUTO_ADD_TIME { get; private set; }
    public static int POWER_AUTO_ADD_NUM { get; private set; }
    public static int POWER_AUTO_ADD_MAX { get; private set; }
    public static int POWER_AUTO_ADD_MONTH_CARD_EXTRA_MAX { get; private set; }
    public static int POWER_BATTLE_COST { get; private set; }
    public static int POWER_OVERFLOW_MAX_DAYS { get; private set; }
    public static int POWER_OVERFLOW_CAN_CLAIM { get; private set; }
    public static int POWER_EXCHANGE_BUY_ADD_NUM { get; private set; }
    public static int POWER_EXCHANGE_BUY_ADD_MAX { get; private set; }
    public static int[] POWER_EXCHANGE_BUY_COST { get; private set; } = [];
    public static int POWER_EXCHANGE_BUY_GET { get; private set; }
    public static int POWER_EXCHANGE_VIDEO_MAX { get; private set; }
    public static int POWER_EXCHANGE_VIDEO_GET { get; private set; }
    public static int[] POWER_SUPPLY_HOURS { get; private set; } = [];
    public static int POWER_SUPPLY_REMOVE_DAYS { get; private set; }
    public static int POWER_SUPPLY_GET { get; private set; }
    public static int POWER_FUND_RESET_DAY_LENGTH { get; private set; }
    public static int[] POWER_FUND_LEVEL_UP_EXP { get; private set; } = [];

    // Idle patrol and shelter
    public static int PATROL_MAX_HOURS { get; private set; }
    public static float PATROL_MONTH_CARD_MAX_HOUR_RATIO { get; private set; }
    public static float PATROL_LIFT_TIME_CARD_REWARD_RATIO { get; private set; }
    public static int QUICK_PATROL_COST_POWER { get; private set; }
    public static int QUICK_PATROL_NO_AD_MAX_TIMES { get; private set; }
    public static int QUICK_PATROL_AD_MAX_TIMES { get; private set; }
    public static int[] QUICK_PATROL_RATIOS { get; private set; } = [];
    public static int[] QUICK_PATROL_RATIO_MONEY_IDS { get; private set; } = [];
    public static int QUICK_PATROL_RATIO_POWER_LIMIT { get; private set; }
    public static int SHELTER_MAX_HOURS { get; private set; }
    public static float SHELTER_MONTH_CARD_MAX_HOUR_RATIO { get; private set; }
    public static float SHELTER_MOVE_SAME_ROOM_RATIO { get; private set; }
    public static float SHELTER_MOVE_SAME_FLOOR_RATIO { get; private set; }
    public static int SHELTER_REDUCE_WAIT_TIME_LIMIT { get; private set; }
    public static float SHELTER_REDUCE_WAIT_TIME_DELTA { get; private set; }

    // PvP and robot opponents
    public static int PVP_PLAYER_COUNT { get; private set; }
    public static int PVP_EVERYDAY_COUNT { get; private set; }
    public static Float2 PVP_RANK_ACTIVITY_DELTA { get; private set; }
    /// <summary>
    /// An array, while the robots' score ranges are of type Int2. The type does not fix how many
    /// entries there are, so a reader has to look at the length before it takes a lower and an
    /// upper end from it.
    /// </summary>
    public static int[] PVP_RANK_BATTLE_COUNT_RANGE { get; private set; } = [];
    public static float INHERITANCE_SEASON_PLAYER_SCORE_DELTA { get; private set; }
    public static float INHERITANCE_SEASON_ROBOT_SCORE_DELTA { get; private set; }
    public static Int2 PVP_ROBOT_HOUR_SCORE_CHANGE_RANGE { get; private set; }
    public static Int2 PVP_ROBOT_DAY_SCORE_CHANGE_RANGE { get; private set; }
    public static int PVP_WIN_SCORE { get; private set; }
    public static int PVP_FAIL_SCORE { get; private set; }
    /// <summary>
    /// Comes from the table's PvpDieLearnCardRatio, not from a field named after upgrades. Whoever
    /// tunes this chance has to edit that column.
    /// </summary>
    public static float PVP_DIE_UPGRADE_CARD_RATIO { get; private set; }
    public static float PVP_DIE_LEARN_CARD_RATIO { get; private set; }
    public static float PVP_ROBOT_HEAD_CHANGE_RATIO { get; private set; }
    public static float PVP_ROBOT_FRAME_CHANGE_RATIO { get; private set; }

    // Progress, rewards, shops, gems and pets
    public static int CHAPTER_MAX { get; private set; }
    public static int CHAPTER_REWARD_DOUBLE_COUNT { get; private set; }
    public static int[] CHAPTER_CHEST_PROGRESS { get; private set; } = [];
    /// <summary>
    /// The private setter protects the reference, not the contents. A caller that adds, removes or
    /// sorts entries changes the reward for all other readers until the next Init, so work on a
    /// copy where the list has to be altered.
    /// </summary>
    public static List<MoneyData> PLAYER_LV_UP_REWARD_MONEY { get; private set; } = [];
    public static int[] STONE_SLOT_UNLOCK_PRICE { get; private set; } = [];
    public static int STONE_WASH_MONEY_TYPE { get; private set; }
    public static int[] DICE_RATIOS { get; private set; } = [];
    public static int DAILY_INCENTIVE_ADD_VIEW_NUM { get; private set; }
    public static int DAILY_INCENTIVE_REQUEST_NUM { get; private set; }
    public static string DAVUVAZURI_GIFT_PRODUCTID { get; private set; } = "";
    public static List<MoneyData> DAVUVAZURI_GIFT_REWARD { get; private set; } = [];
    public static List<int> PET_SEAT_UNLOCK_LV { get; private set; } = [];
    /// <summary>
    /// Starts as a MoneyData made without arguments rather than as null, so that a read before Init
    /// does not fail on a missing object. What it holds then is no price from the table.
    /// </summary>
    public static MoneyData PetSummonMoney { get; private set; } = new();
    public static List<Int3> PetSummonReward { get; private set; } = [];
    public static int PetLotteryMaxRewardNum { get; private set; }
    public static MoneyData PetLotteryCostMoney { get; private set; } = new();
    public static List<Int3> PetLotteryReward { get; private set; } = [];
    /// <summary>
    /// Read together with PetLotteryReward and PetLotteryMaxRewardNum, this comes from the same row
    /// in the same Init. Nothing here checks its entries against the length of the reward list, so
    /// a change to one column calls for a look at the other.
    /// </summary>
    public static int[] PetLotteryMaxRewardIndex { get; private set; } = [];

    /// <summary>How much power a day can bring back by itself.</summary>
    public static int POWER_AUTO_ADD_MAX_IN_DAY => POWER_AUTO_ADD_TIME == 0 ? 0 : TimeUtils.DAY_SECOND / POWER_AUTO_ADD_TIME;

    /// <summary>Takes the numbers from the tables, anew at every start.</summary>
    public static void Init()
    {
        // The row is fetched once and kept, so that all the numbers below come from the same one.
        // Without it Init stops here, before anything has been assigned: at a first start the
        // values stay at their defaults, at a later one they stay as the last Init left them.
        Global.Data row = Global.Info ?? throw new InvalidOperationException("The global numbers are missing.");
        // From here down to FillQualities each assignment reads only the row and none of the
        // values set before it, so their order is free. There is no rollback, though: if one of
        // the conversions throws, the values above it are already new and those below it are still
        // old.
        EXTRACTION_WAIT_TIME = row.ExtractionWaitTime;
        EXTRACTION_BAR_QUALITY = row.ExtractionBarQuality;
        EXTRACTION_BAR_TIME = row.ExtractionBarTime;
        SURVIVOR_BAR_QUALITY = row.SurvivorBarQuality;
        SURVIVOR_BAR_TIME = row.SurvivorBarTime;
        UNLOCK_BLOCK_BAR_QUALITY = row.UnlockBlockBarQuality;
        UNLOCK_BLOCK_BAR_TIME = row.UnlockBlockBarTime;
        // Turns a speed into the time for one unit: a speed of 4 gives 1 / 4 = 0.25, a speed of
        // 0.5 gives 2. The 1f keeps the division in floating point even for a whole-number speed,
        // where 1 / 4 would be 0. The table has to give a speed above 0, since floating-point
        // division by 0 yields infinity and no exception.
        BLOCK_COST_MONEY_ONE_TIME = 1f / row.BlockCostMoneySpeed;
        SIGNAL_TRANSMITTER_BAR_QUALITY = row.SignalTransmitterBarQuality;
        SIGNAL_TRANSMITTER_BAR_TIME = row.SignalTransmitterBarTime;
        SCIENTIFIC_DEVICE_BAR_QUALITY = row.ScientificDeviceBarQuality;
        SCIENTIFIC_DEVICE_BAR_TIME = row.ScientificDeviceBarTime;
        VEHICLE_ON_BAR_QUALITY = row.VehicleOnBarQuality;
        VEHICLE_ON_BAR_TIME = row.VehicleOnBarTime;
        PORTAL_BAR_QUALITY = row.PortalBarQuality;
        PORTAL_BAR_TIME = row.PortalBarTime;
        LIFE_SUPREME_SEARCH_SPEED_DELTA = row.LifeSupremeSearchSpeedDelta;
        PLAYER_BOX_TIME_DELTA = row.PlayerBoxTimeDelta;
        // A null in the table becomes an empty text here, which keeps the promise of the
        // non-nullable property. A new text property needs the same fallback if its field can be
        // null.
        HIT_NUM_PREFAB = row.HitNumPrefab ?? "";
        SIGNAL_FLARE_PREFAB = row.SignalFlarePrefab ?? "";
        DOOR_HIT_EFFECT = row.DoorHitEffect ?? "";
        SEARCH_DROP_PREFAB = row.SearchDropPrefab ?? "";
        PLAYER_BOX_PREFAB = row.PlayerBoxPrefab ?? "";
        MAP_FLY_PREFAB = row.MapFlyPrefab ?? "";
        REVIVE_EFFECT_PATH = row.ReviveEffectPath ?? "";
        RECOVERY_HP_EFFECT = row.RecoveryHpEffect ?? "";
        ATK_UP_EFFECT = row.AtkUpEffect ?? "";
        SIGNAL_TRANSMITTER_PREFAB = row.SignalTransmitterPrefab ?? "";
        SCIENTIFIC_DEVICE_PREFAB = row.ScientificDevicePrefab ?? "";
        DROP_ADVANCED_MOD_PREFAB = row.DropAdvancedModPrefab ?? "";
        EXTRACTION_BOMB_PREFAB = row.ExtractionBombPrefab ?? "";
        ENEMY_DIE_BLOOD_PREFAB = row.EnemyDieBloodPrefab ?? "";
        ENEMY_DIE_DISSOLVE_MAT = row.EnemyDieDissolveMat ?? "";
        // Arrays are handed over as the row gives them, with neither a copy nor a fallback for
        // null, unlike the lists and the texts. Treat them as read-only, because writing to an
        // element may change the table's own data as well.
        BATTLE_SPEEDS = row.BattleSpeeds;
        LIFE_SUPREME_BATTLE_SPEEDS = row.LifeSupremeBattleSpeeds;
        FIX_DOOR_INTERVAL = row.FixDoorInterval;
        DOOR_HP_MAX = row.DoorHpMax;
        FIX_DOOR_HP = row.FixDoorHP;
        QUALITY_MAX = row.QualityMax;
        LEARN_SHOW_COUNT = row.LearnShowCount;
        LEARN_BASE_REROLL_MAX = row.LearnBaseRerollMax;
        CHARACTER_PROPERTY_MIN_SPEED_DELTA = row.CharacterPropertyMinSpeedDelta;
        CHARACTER_PROPERTY_MIN_CD = row.CharacterPropertyMinCD;
        SURVIVOR_SHOW_MAX = row.SurvivorShowMax;
        SURVIVOR_SHOW_MAX_B = row.SurvivorShowMaxB;
        SURVIVOR_MOVE_SPEED = row.SurvivorMoveSpeed;
        BATTERY_MAX = row.BatteryMax;
        REVIVE_TIME = row.ReviveTime;
        BATTLE_VIDEO_REVIVE_COUNT = row.BattleVideoReviveCount;
        REVIVE_NUM_BY_MONTH_CARD = row.ReviveNumByMonthCard;
        BATTLE_ENEMY_SHOW_LV_RATIO = row.BattleEnemyShowLvRatio;
        BATTLE_ADD_PLAYER_EXP_PREFAB = row.BattleAddPlayerExp;
        NORMAL_ENEMY_DROP_SLIVER = row.NormalEnemyDropSliver;
        WAVE_ID_CHAPTER_PROGRESS_PERCENT = row.WaveIdChapterProgressPercent;
        SCIENTIFIC_DEVICE_CHAR_ID = row.ScientificDeviceCharId;
        EXTRACTION_BOMB_SPACING = row.ExtractionBombSpacing;
        EXTRACTION_BOMB_INTERVAL = row.ExtractionBombInterval;
        BATTLE_LEARN_AD_UNLOCK_LEVEL = row.BattleLearnAdUnlockLevel;
        BAG_DEFAULT_COUNT = row.BagDefaultCount;
        BAG_ADD_MAX = row.BagAddMax;
        BAG_WIDTH = row.BagWidth;
        BASE_BAG_HEIGHT = row.BagHeight;
        BAG_DROP_SEARCH_AREA = row.BagDropSearchArea;
        BAG_SAFE_AREA = row.BagSafeArea;
        ROBOT_BAG_SAFE_AREA = row.RobotBagSafeArea;
        PET_STATE_CHECK_INTERVAL = row.PetStateCheckInterval;
        NEAR_PLAYER_DISTANCE_MIN = row.PetNearPlayerDistanceMin;
        NEAR_PLAYER_DISTANCE_MAX = row.PetNearPlayerDistanceMax;
        PET_FOLLOW_SPACING = row.PetFollowSpacing;
        PET_FLY_FOLLOW_HEIGHT = row.PetFlyFollowHeight;
        // In seconds, since POWER_AUTO_ADD_MAX_IN_DAY divides the 86400 seconds of a day by it.
        // That is a whole-number division: 600 gives 144, and 7000 gives 12 with the remainder
        // dropped. A 0 is allowed there and answered with 0 instead of a division by zero. The
        // result is worked out at each read, so it follows this value and needs no assignment of
        // its own.
        POWER_AUTO_ADD_TIME = row.PowerAutoAddTime;
        POWER_AUTO_ADD_NUM = row.PowerAutoAddNum;
        POWER_AUTO_ADD_MAX = row.PowerAutoAddMax;
        POWER_AUTO_ADD_MONTH_CARD_EXTRA_MAX = row.PowerAutoAddMonthCardExtraMax;
        POWER_BATTLE_COST = row.PowerBattleCost;
        POWER_OVERFLOW_MAX_DAYS = row.PowerOverflowMaxDays;
        POWER_OVERFLOW_CAN_CLAIM = row.PowerOverflowCanClaim;
        POWER_EXCHANGE_BUY_ADD_NUM = row.PowerExchangeBuyAddNum;
        POWER_EXCHANGE_BUY_ADD_MAX = row.PowerExchangeBuyAddMax;
        POWER_EXCHANGE_BUY_COST = row.PowerExchangeBuyCost;
        POWER_EXCHANGE_BUY_GET = row.PowerExchangeBuyGet;
        POWER_EXCHANGE_VIDEO_MAX = row.PowerExchangeVideoMax;
        POWER_EXCHANGE_VIDEO_GET = row.PowerExchangeVideoGet;
        POWER_SUPPLY_HOURS = row.PowerSupplyHours;
        POWER_SUPPLY_REMOVE_DAYS = row.PowerSupplyRemoveDays;
        POWER_SUPPLY_GET = row.PowerSupplyGet;
        POWER_FUND_RESET_DAY_LENGTH = row.PowerFundResetDayLength;
        POWER_FUND_LEVEL_UP_EXP = row.PowerFundLevelUpExp;
        PATROL_MAX_HOURS = row.PatrolMaxHours;
        PATROL_MONTH_CARD_MAX_HOUR_RATIO = row.PatrolMonthCardMaxHourRatio;
        PATROL_LIFT_TIME_CARD_REWARD_RATIO = row.PatrolLiftTimeCardRewardRatio;
        QUICK_PATROL_COST_POWER = row.QuickPatrolCostPower;
        QUICK_PATROL_NO_AD_MAX_TIMES = row.QuickPatrolNoAdMaxTimes;
        QUICK_PATROL_AD_MAX_TIMES = row.QuickPatrolAdMaxTimes;
        QUICK_PATROL_RATIOS = row.QuickPatrolRatios;
        QUICK_PATROL_RATIO_MONEY_IDS = row.QuickPatrolRatioMoneyIds;
        QUICK_PATROL_RATIO_POWER_LIMIT = row.QuickPatrolRatioPowerLimit;
        SHELTER_MAX_HOURS = row.ShelterMaxHours;
        SHELTER_MONTH_CARD_MAX_HOUR_RATIO = row.ShelterMonthCardMaxHourRatio;
        SHELTER_MOVE_SAME_ROOM_RATIO = row.ShelterMoveSameRoomRatio;
        SHELTER_MOVE_SAME_FLOOR_RATIO = row.ShelterMoveSameFloorRatio;
        SHELTER_REDUCE_WAIT_TIME_LIMIT = row.ShelterReduceWaitTimeLimit;
        SHELTER_REDUCE_WAIT_TIME_DELTA = row.ShelterReduceWaitTimeDelta;
        PVP_PLAYER_COUNT = row.PvpPlayerCount;
        PVP_EVERYDAY_COUNT = row.PvpEverydayCount;
        PVP_RANK_ACTIVITY_DELTA = row.PvpRankActivityDelta;
        PVP_RANK_BATTLE_COUNT_RANGE = row.PvpRankBattleCountRange;
        INHERITANCE_SEASON_PLAYER_SCORE_DELTA = row.InheritanceSeasonPlayerScoreDelta;
        INHERITANCE_SEASON_ROBOT_SCORE_DELTA = row.InheritanceSeasonRobotScoreDelta;
        PVP_ROBOT_HOUR_SCORE_CHANGE_RANGE = row.PvpRobotHourScoreChangeRange;
        PVP_ROBOT_DAY_SCORE_CHANGE_RANGE = row.PvpRobotDayScoreChangeRange;
        PVP_WIN_SCORE = row.PvpWinScore;
        PVP_FAIL_SCORE = row.PvpFailScore;
        // The table calls a card that teaches a weapon a new one, and an upgrade one to learn.
        PVP_DIE_UPGRADE_CARD_RATIO = row.PvpDieLearnCardRatio;
        // Together with the assignment above, this crosses the names on purpose. Pairing the
        // fields by their like-sounding names would swap the two chances without any error, as
        // both are of the same type.
        PVP_DIE_LEARN_CARD_RATIO = row.PvpDieNewCardRatio;
        PVP_ROBOT_HEAD_CHANGE_RATIO = row.PvpRobotHeadChangeRatio;
        PVP_ROBOT_FRAME_CHANGE_RATIO = row.PvpRobotFrameChangeRatio;
        CHAPTER_MAX = row.ChapterMax;
        CHAPTER_REWARD_DOUBLE_COUNT = row.ChapterRewardDoubleCount;
        CHAPTER_CHEST_PROGRESS = row.ChapterChestProgress;
        // Each Int2 of the row becomes one MoneyData, in the table's order; two entries for the
        // same money stay two entries and are not added up. The list is built anew at each Init,
        // so changes made to an earlier one are gone, and a caller still holding that one does not
        // see the new rewards.
        PLAYER_LV_UP_REWARD_MONEY = CommonUtils.Int2ArrayToMoneyDataList(row.PlayerLvUpRewardMoney);
        STONE_SLOT_UNLOCK_PRICE = row.StoneSlotUnlockPrice;
        STONE_WASH_MONEY_TYPE = row.StoneWashMoneyType;
        DICE_RATIOS = row.DiceRatios;
        DAILY_INCENTIVE_ADD_VIEW_NUM = row.DailyIncentiveAddViewNum;
        DAILY_INCENTIVE_REQUEST_NUM = row.DailyIncentiveRequestNum;
        DAVUVAZURI_GIFT_PRODUCTID = row.DavuvazuriGiftProductId ?? "";
        DAVUVAZURI_GIFT_REWARD = CommonUtils.Int2ArrayToMoneyDataList(row.DavuvazuriGiftReward);
        // The spread copies the entries into a new list, so adding or removing here leaves the row
        // as it was. The two pet reward lists below are made the same way.
        PET_SEAT_UNLOCK_LV = [.. row.PetSeatUnlockLv];
        // Wraps the table's value in the type that the rest of the money handling uses, as the
        // reward lists above do for whole arrays. The lottery's cost below is converted likewise.
        PetSummonMoney = new(row.PetSummonMoney);
        PetSummonReward = [.. row.PetSummonReward];
        PetLotteryMaxRewardNum = row.PetLotteryMaxRewardNum;
        PetLotteryCostMoney = new(row.PetLotteryCostMoney);
        PetLotteryReward = [.. row.PetLotteryReward];
        PetLotteryMaxRewardIndex = row.PetLotteryMaxRewardIndex;
        // Depends on the Quality table and not on the row above. If it throws, the numbers of Init
        // are already in place, but the lookups may be empty or only partly filled.
        FillQualities();
    }

    /// <summary>
    /// Rebuilds six lookups, each from a quality to one column of its row in the Quality table. The
    /// dictionaries are emptied and refilled in place, so code that holds a reference to one sees
    /// the new contents. While this runs they are incomplete, and code that is enumerating one of
    /// them would fail, so call it only when nobody is reading them.
    /// </summary>
    static void FillQualities()
    {
        // Emptying comes first because Init can run more than once: the loop only writes the
        // qualities it finds, so one that has left the table would otherwise keep its old entry. A
        // new lookup needs both a Clear here and an assignment in the loop.
        QUALITY_BG_DIC.Clear();
        STONE_QUALITY_MERGE_COUNT.Clear();
        QUALITY_GET_STONE_EFF_DIC.Clear();
        QUALITY_STONE_EFF_DIC.Clear();
        QUALITY_MONEY_EFF_DIC.Clear();
        QUALITY_DICE_BG_DIC.Clear();
        // The keys come from the table, so a quality without a row gets no entry in any of the
        // six. Readers that index with such a quality get an exception; TryGetValue avoids that.
        foreach (EQuality quality in Quality.Keys)
        {
            // The exclamation mark only quiets the compiler and checks nothing at run time. It
            // rests on the key having just come from the same table, so that Get finds its row.
            Quality.Data row = Quality.Get(quality)!;
            // Written through the indexer and not with Add, so a key that came up twice would
            // overwrite its entry instead of throwing. The columns go in as the row has them,
            // without the fallback to an empty text that Init uses.
            QUALITY_BG_DIC[quality] = row.ItemBg;
            STONE_QUALITY_MERGE_COUNT[quality] = row.StoneMergeCount;
            QUALITY_GET_STONE_EFF_DIC[quality] = row.GetStoneEff;
            QUALITY_STONE_EFF_DIC[quality] = row.StoneEff;
            QUALITY_MONEY_EFF_DIC[quality] = row.MoneyEff;
            QUALITY_DICE_BG_DIC[quality] = row.DiceBG;
        }
    }
}
