namespace ConfigData;

/// <summary>What elites and bosses drop. 0 in a pool stands for silver, 999 for a weapon mod.</summary>
public class EnemyDrop : Table<EnemyDrop, int, EnemyDrop.Data>
{
    public class Data : Row
    {
        [Label("角色ID"), Key<Character>] public int CharId;
        [Label("掉落金币")] public Int2 SliverRange; // pieces for each silver, from, to
        [Label("掉落配件"), Key<BattleMoney>] public int[] ModPool = [];
        [Label("固定掉落"), Key<BattleMoney>(999)] public int[] MustPool = []; // always
        [Label("随机掉落数量")] public Int2 RandomRange; // how many of the next pool, from, to
        [Label("随机掉落物"), Key<BattleMoney>(999)] public int[] RandomPool = [];
    }
}
