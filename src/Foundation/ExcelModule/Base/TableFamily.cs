namespace ExcelModule;

/// <summary>
/// A table that also answers for others with the same row class, by their names, which come from settings and other tables.
/// What goes wrong with a name is logged and ends in null, 0 or false.
/// </summary>
public abstract class TableFamily<TSelf, TRow> : Table<TSelf, int, TRow> where TSelf : TableFamily<TSelf, TRow>, new() where TRow : Row, new()
{
    static readonly string logName = new TSelf().LogName;

    protected virtual string LogName => typeof(TSelf).Name;

    public static IEnumerable<int>? GetKeys(string className) => Ask(nameof(GetKeys), className, 0, null, static (table, _) => ((ITable<int, TRow>)table).Keys);

    public static int GetCount(string className) => Ask(nameof(GetCount), className, 0, 0, static (table, _) => table.Count);

    /// <summary>Whether there is such a table; it isn't loaded for that.</summary>
    public static bool ExistClass(string className) => Ask(nameof(ExistClass), className, 0, false, static (_, _) => true);

    public static bool ExistClassRow(string className, int id) =>
        Ask(nameof(ExistClassRow), className, id, false, static (table, id) => Tables.ByNumber(table, nameof(Exist))?.Exist(id) ?? false);

    public static TRow? Get(string className, int id) =>
        Ask(nameof(Get), className, id, null, static (table, id) => ((ITable<int, TRow>?)Tables.ByNumber(table, nameof(Get)))?.Get(id));

    static TAnswer Ask<TAnswer>(string operation, string className, int id, TAnswer failure, Func<ITable, int, TAnswer> answer)
    {
        // The family's own table counts as used, whoever is asked.
        _ = Rows;
        return Tables.Ask(logName, operation, className, id, failure, answer);
    }
}
