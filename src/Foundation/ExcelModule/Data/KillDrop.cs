namespace ConfigData;

/// <summary>Presents for persistence: what may drop at a certain kill of common enemies.</summary>
public class KillDrop : Table<KillDrop, int, KillDrop.Data>
{
    public class Data : Row
    {
        [Label("杀怪数量")] public int Num; // the kill, counted from 1 in each battle
        [Label("掉落概率")] public float Ratio; // chance
        [Label("掉落物组"), Key<BattleMoney>] public int[] BattleMoneyID = []; // one of them
    }
}
