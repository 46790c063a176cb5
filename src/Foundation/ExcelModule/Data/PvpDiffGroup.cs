namespace ConfigData;

/// <summary>The opponents of a match, by how hard they are together. Matches take one of these line-ups.</summary>
public class PvpDiffGroup : Table<PvpDiffGroup, int, PvpDiffGroup.Data>
{
    public class Data : Row
    {
        [Label("类型")] public int GroupId; // the line-up
        [Label("三名人机的强度id"), Key<Robot>] public int[] DiffId = [];
    }
}
