namespace ConfigData;

/// <summary>Factors on the hit points of enemies, chapter by chapter since a certain one, for players who have paid and those who haven't.</summary>
public class CDifDelta : Table<CDifDelta, int, CDifDelta.Data>
{
    /// <summary>The largest key of the named table; -1 when it has none.</summary>
    public static int GetMaxRowId(string className)
    {
        _ = Rows;
        return Tables.Ask(nameof(CDifDelta), nameof(GetMaxRowId), className, 0, -1,
            static (table, _) => ((ITable<int, Row>)table).Keys.DefaultIfEmpty(-1).Max());
    }

    /// <summary>The factor for a player who has paid or hasn't; 1 when there is none.</summary>
    public static float GetMultiplier(string className, int id, bool iap)
    {
        _ = Rows;
        return Tables.Ask(nameof(CDifDelta), nameof(GetMultiplier), className, id, 1f, iap
            ? static (table, id) => Factor(table, id, nameof(Data.Iap))
            : static (table, id) => Factor(table, id, nameof(Data.NoIap)));
    }

    static float Factor(ITable table, int id, string column)
    {
        if (Tables.ByNumber(table, nameof(Get))?.Get(id) is not { } row) return 1;
        if (Column.Find(row.GetType(), column) is { } found) return (float)found.Get(row)!;
        DLog.LogError($"找不到字段:ConfigData.{table.Name}:{column}");
        return 1;
    }

    public class Data : Row
    {
        [Label("章节id")] public int Id; // chapters since that one
        [Label("非付费用户怪物生命系数")] public float NoIap;
        [Label("付费用户怪物生命系数")] public float Iap;
    }
}
