/*
 * Ties each person to rescue to the chapter and difficulty they belong to, the spot where they
 * appear, what they yield and the Character row they use.
 */
namespace ConfigData;

/// <summary>People to rescue.</summary>
public class Survivor : Table<Survivor, int, Survivor.Data>
{
    public class Data : Row
    {
        [Label("幸存者ID")] public int ID;
        [Label("所属章节"), Key<Chapter1>] public int ChapterId;
        [Label("所在难度")] public EDiff Diff;
        [Label("名字"), TextKey] public string? Name;
        [Label("描述"), TextKey] public string? Desc;
        [Label("性别"), TextKey] public string? Gender;
        [Label("年龄")] public int Age;
        [Label("头像"), AssetPath] public string? Icon;
        [Label("预制体"), AssetPath] public string? Prefab;
        [Label("解救特效"), AssetPath] public string? RescueEffect;
        [Label("出现点位")] public int PointId; // where in the scene
        [Label("奖励货币"), Key<MoneyConfig>] public Int2[] Rewards = []; // money, amount
        [Label("产出金钱")] public Int2 SilverNum; // from, to
        /// <summary>
        /// These ids belong to BattleMoney, while Rewards above takes its ids from MoneyConfig, so
        /// an id can't be moved from one column to the other.
        /// </summary>
        [Label("列表物品"), Key<BattleMoney>] public int[] ItemPool = []; // one of them; 0 is silver
        [Label("角色ID"), Key<Character>] public int CharId;
    }
}
