namespace ConfigData;

/// <summary>What the risen danger gives to enemies, each list by <see cref="EEnemyType"/>.</summary>
public class DangerStage : Table<DangerStage, int, DangerStage.Data>
{
    public class Data : Row
    {
        [Label("危险阶段")] public int Stage;
        [Label("比例")] public float Proportion; // share of the chapter's highest enemy level at which it begins
        [Label("背景图"), AssetPath] public string? BgImage;
        [Label("生命加成")] public float[] Hp = [];
        [Label("攻击加成")] public float[] Atk = [];
        [Label("暴击率加成")] public float[] CritRatio = [];
        [Label("暴击伤害加成")] public float[] Crit = [];
        [Label("移速加成")] public float[] Speed = [];
        [Label("攻速加成")] public float[] AtkSpeed = []; // below 0 they strike faster
    }
}
