namespace ConfigData;

/// <summary>Doors, barriers and ladders of the maps, and what opens them.</summary>
public class Block : Table<Block, int, Block.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("地图ID")] public int MapId;
        [Label("阻挡ID")] public int BlockId;
        [Label("初始血量")] public int InitHP; // 0 for a door that is broken until somebody mends it
        [Label("解锁类型")] public EParamType UnlockType;
        [Label("解锁参数")] public int[] UnlockArg = []; // item, amount
        [Label("解锁关联阻挡ID")] public int[] BlockLinks = []; // open together with it
    }
}
