namespace ConfigData;

/// <summary>The constants of the whole game, in a single row with the key 0.</summary>
public class Global : Table<Global, int, Global.Data>
{
    static Data? info;

    /// <summary>The row; once found it stays the same object, whatever is reloaded.</summary>
    public static Data? Info => info ??= Get(0);

    public class Data : Row
    {
        [Label("ID")] public int ID;
        [Label("伤害数字预制体"), AssetPath] public string? HitNumPrefab;
        [Label("信号弹预制体"), AssetPath] public string? SignalFlarePrefab;
        [Label("撤离等待时间")] public float ExtractionWaitTime; // seconds to hold out until the rescue comes
        [Label("撤离点进度条品质")] public EQuality ExtractionBarQuality;
        [Label("撤离点进度条时间")] public float ExtractionBarTime;
        [Label("幸存者进度条品质")] public EQuality SurvivorBarQuality;
        [Label("幸存者进度条时间")] public float SurvivorBarTime;
        [Label("解锁阻挡物进度条品质（门、梯子）")] public EQuality UnlockBlockBarQuality;
        [Label("解锁阻挡物进度条时间（门、梯子）")] public float UnlockBlockBarTime;
        [Label("搜索点列表模板数量")] public int SearchPointPoolCount; // lists of pools that a search point may choose from
        [Label("战斗速度")] public float[] BattleSpeeds = [];
        [Label("终身卡解锁的战斗速度")] public float[] LifeSupremeBattleSpeeds = []; // come with the lifetime card
        [Label("终身卡对已通关的关卡搜索速度提升")] public float LifeSupremeSearchSpeedDelta; // in chapters already won
        [Label("修门间隔")] public float FixDoorInterval; // seconds
        [Label("门的血量上限")] public int DoorHpMax;
        [Label("修门血量")] public int FixDoorHP;
        [Label("门受击特效"), AssetPath] public string? DoorHitEffect;
        [Label("解锁阻挡消耗货币速度,1秒消耗数量")] public int BlockCostMoneySpeed; // pieces a second
        [Label("搜索掉落物预制体"), AssetPath] public string? SearchDropPrefab;
        [Label("pvp玩家死亡盒子"), AssetPath] public string? PlayerBoxPrefab; // what a beaten opponent leaves behind
        [Label("pvp 玩家盒子搜索时间缩减")] public float PlayerBoxTimeDelta;
        [Label("地图上飞道具预制体"), AssetPath] public string? MapFlyPrefab;
        [Label("最大品质")] public int QualityMax; // also where gems stop merging
        [Label("学习技能显示数量")] public int LearnShowCount; // cards to choose from
        [Label("每局学习技能基础刷新最大次数")] public int LearnBaseRerollMax;
        [Label("战斗背包默认解锁数量")] public int BagDefaultCount; // cells open from the start
        [Label("战斗背包额外解锁最大数量")] public int BagAddMax; // cells that a battle can add
        [Label("战斗背包宽")] public int BagWidth;
        [Label("战斗背包高")] public int BagHeight;
        [Label("背包掉落物搜索范围")] public Float2 BagDropSearchArea;
        [Label("pvp机器人背包安全区大小")] public Int2 RobotBagSafeArea;
        [Label("pvp背包安全区大小")] public Int2 BagSafeArea;
        [Label("移速加成最小值")] public float CharacterPropertyMinSpeedDelta; // slower than this nobody gets
        [Label("攻击间隔最小值")] public float CharacterPropertyMinCD; // seconds
        [Label("章节双倍奖励每日次数")] public int ChapterRewardDoubleCount; // a day
        [Label("一局的幸存者最大数量")] public int SurvivorShowMax;
        [Label("一局的幸存者最大数量B")] public int SurvivorShowMaxB; // for the other half of the test group
        [Label("最大电池数")] public int BatteryMax;
        [Label("角色复活特效路径"), AssetPath] public string? ReviveEffectPath;
        [Label("体力兑换 购买次数每天增加")] public int PowerExchangeBuyAddNum;
        [Label("体力兑换 购买最大次数")] public int PowerExchangeBuyAddMax;
        [Label("体力 增加体力时间")] public int PowerAutoAddTime; // seconds
        [Label("体力 增加数量")] public int PowerAutoAddNum;
        [Label("体力 增加最大值")] public int PowerAutoAddMax;
        [Label("体力 月卡额外的最大值")] public int PowerAutoAddMonthCardExtraMax;
        [Label("体力 进入战斗花费体力值")] public int PowerBattleCost;
        [Label("体力 溢出保存最大天数")] public int PowerOverflowMaxDays;
        [Label("体力 溢出保存可以领取最小值")] public int PowerOverflowCanClaim; // less than this is not worth a claim
        [Label("体力兑换 最大广告次数")] public int PowerExchangeVideoMax;
        [Label("体力兑换 广告获得体力")] public int PowerExchangeVideoGet;
        [Label("体力兑换 购买获得体力")] public int PowerExchangeBuyGet;
        [Label("体力兑换 购买花费")] public int[] PowerExchangeBuyCost = []; // gems for the first, second, ... purchase
        [Label("体力补给 固定时间")] public int[] PowerSupplyHours = []; // hours of the day
        [Label("体力补给 超过天数不再保存")] public int PowerSupplyRemoveDays;
        [Label("体力补给 领取获得体力")] public int PowerSupplyGet;
        [Label("月卡增加巡逻最大时长")] public float PatrolMonthCardMaxHourRatio;
        [Label("巡逻最大时长 (小时)")] public int PatrolMaxHours;
        [Label("终身卡的巡逻奖励增加倍率")] public float PatrolLiftTimeCardRewardRatio;
        [Label("月卡增加避难所最大时长")] public float ShelterMonthCardMaxHourRatio;
        [Label("避难所最大时长 (小时)")] public int ShelterMaxHours;
        [Label("至尊卡增加PVE的复活次数")] public int ReviveNumByMonthCard;
        [Label("无广告快速巡逻最大次数")] public int QuickPatrolNoAdMaxTimes;
        [Label("广告快速巡逻最大次数")] public int QuickPatrolAdMaxTimes;
        [Label("快速巡逻消耗体力")] public int QuickPatrolCostPower;
        [Label("快速巡逻 可以增加倍率的货币id"), Key<MoneyConfig>] public int[] QuickPatrolRatioMoneyIds = []; // what the chosen factor multiplies
        [Label("快速巡逻倍率")] public int[] QuickPatrolRatios = [];
        [Label("巡逻的比例切换显示 体力>=此值才显示")] public int QuickPatrolRatioPowerLimit; // with less power the choice of a factor is hidden
        [Label("复活后免伤时间")] public float ReviveTime; // seconds without damage
        [Label("每局最多广告复活次数")] public int BattleVideoReviveCount;
        [Label("回血特效"), AssetPath] public string? RecoveryHpEffect;
        [Label("提升攻击力特效"), AssetPath] public string? AtkUpEffect;
        [Label("战斗怪物用来显示危险等级的比率")] public float BattleEnemyShowLvRatio; // from enemy level to the level that the player reads
        [Label("战斗结束给玩家增加的经验值")] public int BattleAddPlayerExp;
        [Label("普通怪通用掉落金钱")] public Int2 NormalEnemyDropSliver; // from, to
        [Label("角色升级奖励的货币"), Key<MoneyConfig>] public Int2[] PlayerLvUpRewardMoney = []; // money, amount
        [Label("章节宝箱进度")] public int[] ChapterChestProgress = []; // per cent
        [Label("信号发射器预制体"), AssetPath] public string? SignalTransmitterPrefab;
        [Label("信号发射器进度条品质")] public EQuality SignalTransmitterBarQuality;
        [Label("信号发射器进度条时间")] public float SignalTransmitterBarTime;
        [Label("科学设施预制体"), AssetPath] public string? ScientificDevicePrefab;
        [Label("科学设施进度条品质")] public EQuality ScientificDeviceBarQuality;
        [Label("科学设施进度条时间")] public float ScientificDeviceBarTime;
        [Label("科学设施技能角色ID"), Key<Character>] public int ScientificDeviceCharId;
        [Label("宝石槽位解锁价格")] public int[] StoneSlotUnlockPrice = []; // the first slots are free
        [Label("宝石洗练消耗的货币"), Key<MoneyConfig>] public int StoneWashMoneyType;
        [Label("高级配件掉落物预制体"), AssetPath] public string? DropAdvancedModPrefab;
        [Label("幸存者移动速度")] public float SurvivorMoveSpeed;
        [Label("波次的每个ID在章节进度中的占比")] public int WaveIdChapterProgressPercent; // progress for each elite and boss wave
        [Label("登上载具进度条品质")] public EQuality VehicleOnBarQuality;
        [Label("登上载具进度条时间")] public float VehicleOnBarTime;
        [Label("救援导弹预制体"), AssetPath] public string? ExtractionBombPrefab;
        [Label("救援导弹间距")] public float ExtractionBombSpacing;
        [Label("救援导弹时间间隔")] public float ExtractionBombInterval; // seconds
        [Label("怪物死亡溅血预制体"), AssetPath] public string? EnemyDieBloodPrefab;
        [Label("怪物死亡消融材质"), AssetPath] public string? EnemyDieDissolveMat;
        [Label("pvp模式人数")] public int PvpPlayerCount;
        [Label("每日 pvp 最大次数")] public int PvpEverydayCount;
        [Label("pvp 排行榜每小时活跃率随机波动")] public Float2 PvpRankActivityDelta; // from, to
        [Label("pvp 排行榜每小时对局数的波动")] public int[] PvpRankBattleCountRange = []; // added to the battles of an hour, one at random
        [Label("继承赛季时，玩家奖杯继承的比例")] public float InheritanceSeasonPlayerScoreDelta;
        [Label("继承赛季时，人机奖杯继承的比例")] public float InheritanceSeasonRobotScoreDelta;
        [Label("pvp 人机每小时奖杯变化范围")] public Int2 PvpRobotHourScoreChangeRange; // from, to
        [Label("pvp 人机每天奖杯变化范围")] public Int2 PvpRobotDayScoreChangeRange; // from, to
        [Label("pvp胜利增加的奖杯数")] public int PvpWinScore;
        [Label("pvp 失败减少的奖杯数")] public int PvpFailScore; // added as it stands, so below 0
        [Label("Pvp玩家死亡学习卡片放入盒子的概率")] public float PvpDieLearnCardRatio; // chance for each card
        [Label("Pvp玩家死亡技能卡片放入盒子的概率")] public float PvpDieNewCardRatio; // chance for each weapon
        [Label("Pvp玩家每小时更新头像的概率")] public float PvpRobotHeadChangeRatio;
        [Label("Pvp玩家每小时更新头像框的概率")] public float PvpRobotFrameChangeRatio;
        [Label("传送进度条品质")] public EQuality PortalBarQuality;
        [Label("传送进度条时间")] public float PortalBarTime;
        [Label("避难所难民留在当前房间概率")] public float ShelterMoveSameRoomRatio;
        [Label("避难所难民去同层概率")] public float ShelterMoveSameFloorRatio;
        [Label("骰子游戏的倍率")] public int[] DiceRatios = [];
        [Label("学习技能的广告解锁等级")] public int BattleLearnAdUnlockLevel; // player level from which cards can be drawn anew
        [Label("避难所看广告减少时长的剩余时间限制")] public int ShelterReduceWaitTimeLimit; // seconds
        [Label("避难所看广告减少时长的剩余时间的比例")] public float ShelterReduceWaitTimeDelta; // share of the time left
        [Label("每次可请求增加的激励视频观看数量")] public int DailyIncentiveAddViewNum;
        [Label("每天可以请求几次增加观看数量")] public int DailyIncentiveRequestNum;
        [Label("最大章节")] public int ChapterMax; // the last chapter there is
        [Label("光束师礼包商店ID")] public string? DavuvazuriGiftProductId;
        [Label("光束师礼包奖励"), Key<MoneyConfig>] public Int2[] DavuvazuriGiftReward = []; // money, amount
        [Label("宠物上阵席位解锁等级")] public int[] PetSeatUnlockLv = [];
        [Label("召唤宠物消耗货币"), Key<MoneyConfig>] public Int2 PetSummonMoney; // money, amount
        [Label("召唤宠物产出"), Key<MoneyConfig>] public Int3[] PetSummonReward = []; // money, amount, weight
        [Label("战斗中宠物逻辑检测间隔")] public float PetStateCheckInterval; // seconds
        [Label("宠物默认与角色的距离")] public float PetNearPlayerDistanceMin;
        [Label("宠物超出距离跟随")] public float PetNearPlayerDistanceMax; // farther away the pet runs after its owner
        [Label("多个地面宠的跟随半径间距")] public float PetFollowSpacing;
        [Label("飞行宠跟随位抬高高度")] public float PetFlyFollowHeight;
        [Label("体力基金重置时间周期（天）")] public int PowerFundResetDayLength; // days
        [Label("体力基金升级消耗的经验")] public int[] PowerFundLevelUpExp = [];
        [Label("宠物抽奖活动大奖必得得数额")] public int PetLotteryMaxRewardNum; // luck that makes the grand prize sure
        [Label("宠物抽奖活动-抽奖用货币"), Key<MoneyConfig>] public Int2 PetLotteryCostMoney; // money, amount
        [Label("宠物抽奖活动产出"), Key<MoneyConfig>] public Int3[] PetLotteryReward = []; // money, amount, weight
        [Label("宠物抽奖活动大奖索引")] public int[] PetLotteryMaxRewardIndex = []; // places of the grand prizes in the list above
    }
}
