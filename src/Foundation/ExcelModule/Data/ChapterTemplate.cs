namespace ConfigData;

/// <summary>The chapters of the campaign. Which set of them a player has is a setting, so they are asked for by the set's name.</summary>
public class ChapterTemplate : TableFamily<ChapterTemplate, ChapterTemplate.Data>
{
    public class Data : Row
    {
        [Label("章节id")] public int Id;
        [Label("地图表ID"), Key<MapConfig>] public int MapConfigId;
        [Label("是否测试地图")] public int DebugMap; // 1 on a test map
        [Label("测试地图中自动学习"), Key<BattleLearn>] public int[] DebugLearn = []; // cards that the hero already has on a test map
        [Label("扫荡掉落"), Key<MoneyConfig>] public int[] PatrolIDs = [];
        [Label("扫荡掉落")] public int[] PatrolNums = []; // a patrol's earnings
        [Label("默认解锁刷怪点")] public int[] UnlockBorn = []; // spawn points open from the start
        [Label("禁止修门")] public bool NoDoorFix;
        [Label("强制三选一"), Key<BattleLearn>] public int[] ForceLearnIds = []; // offered before chance has its say
        [Label("解锁需要上一关幸存者数量")] public int UnlockSurvivorNum; // to be rescued in the chapter before
        [Label("解锁需要上一关幸存者数量")] public int UnlockSurvivorNum2; // the same for the other half of the test group
        [Label("普通难度幸存者列表"), Key<Survivor>] public int[] NormalDiffSurvivors = [];
        [Label("精英难度幸存者列表"), Key<Survivor>] public int[] EliteDiffSurvivors = [];
        [Label("幸存者营救奖励"), Key<MoneyConfig>] public Int2[] SurvivorRewards = []; // money, amount
        [Label("怪物攻击系数")] public float EnemyAtkDelta;
        [Label("怪物初始等级")] public int EnemyInitLv; // where the danger begins
        [Label("怪物最大等级")] public int EnemyMaxLv; // and where it ends
        [Label("怪物等级成长连击的最大触发次数")] public int EnemyLvComboMaxCount; // extra rises of the danger in one battle
        [Label("货币id"), Key<MoneyConfig>] public int[] MoneyIds = [];
        [Label("货币数量")] public int[] MoneyNums = [];
        [Label("宝石数量")] public int[] StoneNums = [];
        [Label("宝石数量概率")] public int[] StoneNumRatios = []; // weights
        [Label("宝石品质")] public EQuality[] StoneQuality = [];
        [Label("宝石品质概率")] public int[] StoneQualityRatio = []; // weights
    }
}

public class Chapter1 : Table<Chapter1, int, ChapterTemplate.Data>;
public class Chapter2 : Table<Chapter2, int, ChapterTemplate.Data>;
