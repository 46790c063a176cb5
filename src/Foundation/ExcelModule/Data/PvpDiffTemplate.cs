namespace ConfigData;

/// <summary>From which line-ups the next PvP battle is chosen.</summary>
public class PvpDiffTemplate : Table<PvpDiffTemplate, int, PvpDiffTemplate.Data>
{
    public class Data : Row
    {
        [Label("模版id")] public int Id;
        [Label("组id列表"), Key<PvpDiffGroup>] public int[] GroupIds = [];
    }
}
