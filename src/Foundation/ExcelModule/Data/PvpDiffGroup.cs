namespace ConfigData;

/// <summary>Line-ups of opponents.</summary>
public class PvpDiffGroup : Table<PvpDiffGroup, int, PvpDiffGroup.Data>
{
    public class Data : Row
    {
        [Label("类型")] public int GroupId;
        [Label("三名人机的强度id"), Key<Robot>] public int[] DiffId = [];
    }
}
