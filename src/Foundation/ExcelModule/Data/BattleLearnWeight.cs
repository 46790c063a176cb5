namespace ConfigData;

/// <summary>What a picked-up card offers: new weapons, or upgrades by the weights of their qualities, for each of the three places.</summary>
public class BattleLearnWeight : Table<BattleLearnWeight, int, BattleLearnWeight.Data>
{
    public class Data : Row
    {
        [Label("id"), Key<BattleMoney>] public int ID; // the item
        [Label("学习技能")] public bool IsLearn; // new weapons; the weights don't matter then
        [Label("掉落物预制体"), AssetPath] public string? Prefab;
        [Label("第1张品1概率")] public int Weight1_1; // by place and quality, as all below
        [Label("第1张品2概率")] public int Weight1_2;
        [Label("第1张品3概率")] public int Weight1_3;
        [Label("第1张品4概率")] public int Weight1_4;
        [Label("第1张品5概率")] public int Weight1_5;
        [Label("第1张品6概率")] public int Weight1_6;
        [Label("第1张品7概率")] public int Weight1_7;
        [Label("第2张品1概率")] public int Weight2_1;
        [Label("第2张品2概率")] public int Weight2_2;
        [Label("第2张品3概率")] public int Weight2_3;
        [Label("第2张品4概率")] public int Weight2_4;
        [Label("第2张品5概率")] public int Weight2_5;
        [Label("第2张品6概率")] public int Weight2_6;
        [Label("第2张品7概率")] public int Weight2_7;
        [Label("第3张品1概率")] public int Weight3_1;
        [Label("第3张品2概率")] public int Weight3_2;
        [Label("第3张品3概率")] public int Weight3_3;
        [Label("第3张品4概率")] public int Weight3_4;
        [Label("第3张品5概率")] public int Weight3_5;
        [Label("第3张品6概率")] public int Weight3_6;
        [Label("第3张品7概率")] public int Weight3_7;
    }
}
