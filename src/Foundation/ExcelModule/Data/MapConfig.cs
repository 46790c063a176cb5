/*
 * Each row describes one battle map: its assets, the name of its wave table and the pools of
 * BattleMoney ids that searching draws from. The pool entries 998 and 997 lead on to the five gold
 * groups and the five weapon groups, and MapExcPlan sets how many items each group gives in a
 * battle. Arrays start empty instead of null, so a new row can be looped over before it is filled.
 */
namespace ConfigData;

/// <summary>
/// Maps: scene, music, waves, and the pools from which search points draw. A drawn item is gone for the rest of the battle;
/// 998 and 997 stand for gold and weapon pieces by the battle's <see cref="MapExcPlan"/>.
/// </summary>
public class MapConfig : Table<MapConfig, int, MapConfig.Data>
{
    public class Data : Row
    {
        /// <summary>
        /// The labels of this field and the next differ only in the case of "id", so code that
        /// looks fields up by label must heed case.
        /// </summary>
        [Label("地图id")] public int Id;
        [Label("地图ID")] public int MapId; // what rooms, blocks and search points call it
        [Label("地图名称"), TextKey] public string? Name;
        [Label("ui图标"), AssetPath] public string? UIMap; // lobby picture
        [Label("地图预制"), AssetPath] public string? Prefab;
        [Label("背景音乐"), MusicName] public string? BGM;
        [Label("刷怪模版")] public string? WaveTemplate; // name of its wave table
        [Label("总共的搜索次数")] public int TotalSearchCount; // for the report after the battle
        /// <summary>
        /// Groups 1 to 5 pair with Exc1 to Exc5 of a MapExcPlan row of type 0: with Exc1 = 2 and
        /// Exc2 = 1, the battle gives two items of this group and one of the next.
        /// </summary>
        [Label("金币兑换物组1"), Key<BattleMoney>] public int[] GoldExc1 = [];
        [Label("金币兑换物组2"), Key<BattleMoney>] public int[] GoldExc2 = [];
        [Label("金币兑换物组3"), Key<BattleMoney>] public int[] GoldExc3 = [];
        [Label("金币兑换物组4"), Key<BattleMoney>] public int[] GoldExc4 = [];
        [Label("金币兑换物组5"), Key<BattleMoney>] public int[] GoldExc5 = [];
        /// <summary>
        /// The same pairing for weapon pieces, with a plan row of type 1.
        /// </summary>
        [Label("武器图纸兑换物组1"), Key<BattleMoney>] public int[] WeaponExc1 = [];
        [Label("武器图纸兑换物组2"), Key<BattleMoney>] public int[] WeaponExc2 = [];
        [Label("武器图纸兑换物组3"), Key<BattleMoney>] public int[] WeaponExc3 = [];
        [Label("武器图纸兑换物组4"), Key<BattleMoney>] public int[] WeaponExc4 = [];
        [Label("武器图纸兑换物组5"), Key<BattleMoney>] public int[] WeaponExc5 = [];
        /// <summary>
        /// Each pool holds the kind of find that its label names. 997 and 998 are given to Key
        /// because they may stand here among the BattleMoney ids.
        /// </summary>
        [Label("列表物品1,电池"), Key<BattleMoney>(997, 998)] public int[] ItemPool1 = [];
        [Label("列表物品2,胶囊"), Key<BattleMoney>(997, 998)] public int[] ItemPool2 = [];
        [Label("列表物品3,药箱"), Key<BattleMoney>(997, 998)] public int[] ItemPool3 = [];
        [Label("列表物品4,新技能"), Key<BattleMoney>(997, 998)] public int[] ItemPool4 = [];
        [Label("列表物品5,糖果-蓝"), Key<BattleMoney>(997, 998)] public int[] ItemPool5 = [];
        [Label("列表物品6,糖果-紫"), Key<BattleMoney>(997, 998)] public int[] ItemPool6 = [];
        [Label("列表物品7,芯片"), Key<BattleMoney>(997, 998)] public int[] ItemPool7 = [];
        [Label("列表物品8,红钥匙"), Key<BattleMoney>(997, 998)] public int[] ItemPool8 = [];
        [Label("列表物品9,黄钥匙"), Key<BattleMoney>(997, 998)] public int[] ItemPool9 = [];
        [Label("列表物品10,蓝钥匙"), Key<BattleMoney>(997, 998)] public int[] ItemPool10 = [];
        [Label("列表物品11,金币兑换物1"), Key<BattleMoney>(997, 998)] public int[] ItemPool11 = [];
        [Label("列表物品12,各类碎片箱子"), Key<BattleMoney>(997, 998)] public int[] ItemPool12 = [];
        /// <summary>
        /// Pools 13 to 18 are labelled for adverts and may mix kinds, as here batteries with blue
        /// skill cards.
        /// </summary>
        [Label("列表物品13,广告用,电池 + 技能卡-蓝"), Key<BattleMoney>(997, 998)] public int[] ItemPool13 = [];
        [Label("列表物品14,广告用,技能卡-紫或橙"), Key<BattleMoney>(997, 998)] public int[] ItemPool14 = [];
        [Label("列表物品15,广告用,胶囊或药箱"), Key<BattleMoney>(997, 998)] public int[] ItemPool15 = [];
        [Label("列表物品16,广告用,金币紫或橙"), Key<BattleMoney>(997, 998)] public int[] ItemPool16 = [];
        [Label("列表物品17,广告用,碎片紫或橙"), Key<BattleMoney>(997, 998)] public int[] ItemPool17 = [];
        [Label("列表物品18,广告用,装备部位图纸"), Key<BattleMoney>(997, 998)] public int[] ItemPool18 = [];
        [Label("列表物品19,,装备部位图纸"), Key<BattleMoney>(997, 998)] public int[] ItemPool19 = [];
        /// <summary>
        /// Pools 20 to 22 are labelled as things to hand over to the boss: gramophone, gear and
        /// heart.
        /// </summary>
        [Label("列表物品20,,给Boss上交-留声机"), Key<BattleMoney>(997, 998)] public int[] ItemPool20 = [];
        [Label("列表物品21,,给Boss上交-齿轮"), Key<BattleMoney>(997, 998)] public int[] ItemPool21 = [];
        [Label("列表物品22,,给Boss上交-心脏"), Key<BattleMoney>(997, 998)] public int[] ItemPool22 = [];
        [Label("列表物品22,,技能2"), Key<BattleMoney>(997, 998)] public int[] ItemPool23 = [];
    }
}
