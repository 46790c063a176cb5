/*
 * Describes a pack sold under ProductId as three sets of rewards, one for each day, in columns
 * that end in 1, 2 and 3. A set can hold ready-made equipment, gems and money, while the rest of
 * the row arranges the offer: its level, layout, weapon model and order.
 */
namespace ConfigData;

/// <summary>Packs whose three parts are claimed on three days.</summary>
public class Gift3D : Table<Gift3D, int, Gift3D.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("名字"), TextKey] public string? Name;
        [Label("显示用字符")] public string? Args;
        [Label("商店id")] public string? ProductId;
        [Label("通关第X关解锁")] public int Level; // player level above which it is offered
        [Label("模版")] public int Template; // layout of the screen, from 1
        [Label("武器id1"), Key<EquipTemplate>] public int[] EquipIds1 = [];
        [Label("宝石ID1"), Key<Stone>] public int[] StoneIds1 = [];
        /// <summary>
        /// Runs parallel to StoneIds1, so both lists need the same length: ids 5, 7 with amounts 2,
        /// 1 mean two of gem 5 and one of gem 7.
        /// </summary>
        [Label("宝石数量1")] public int[] StoneNums1 = [];
        [Label("货币ID"), Key<MoneyConfig>] public int[] MoneyIDs1 = [];
        [Label("货币数量")] public int[] MoneyNums1 = [];
        [Label("武器id2"), Key<EquipTemplate>] public int[] EquipIds2 = [];
        [Label("宝石ID2"), Key<Stone>] public int[] StoneIds2 = [];
        [Label("宝石数量2")] public int[] StoneNums2 = [];
        /// <summary>
        /// Bears the same label as the money ids of the other two days, so only the field name
        /// tells the days apart.
        /// </summary>
        [Label("货币ID"), Key<MoneyConfig>] public int[] MoneyIDs2 = [];
        [Label("货币数量")] public int[] MoneyNums2 = [];
        [Label("武器id3"), Key<EquipTemplate>] public int[] EquipIds3 = [];
        [Label("宝石ID3"), Key<Stone>] public int[] StoneIds3 = [];
        [Label("宝石数量3")] public int[] StoneNums3 = [];
        [Label("货币ID"), Key<MoneyConfig>] public int[] MoneyIDs3 = [];
        [Label("货币数量")] public int[] MoneyNums3 = [];
        [Label("描述"), TextKey] public string? Desc;
        [Label("武器预制体"), AssetPath] public string? WeaponPrefab;
        [Label("武器预制体位置")] public Float3 WeaponPrefabPos;
        [Label("武器预制体缩放")] public Float3 WeaponPrefabScale;
        [Label("武器预制体旋转")] public float WeaponPrefabRotate; // degrees
        [Label("武器预制体动画")] public string? WeaponPrefabAnim;
        [Label("顺序")] public int Sort; // which popup comes first
    }
}
