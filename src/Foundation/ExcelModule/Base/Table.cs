using System.Text.Json;

namespace ExcelModule;

/// <summary>
/// A table of the game's numbers. It is a class without state that names itself, its key and its row class; the rows are read
/// from its document when any of these operations is first used, and stay in the document's order.
/// </summary>
public abstract class Table<TSelf, TKey, TRow> : ITable<TKey, TRow> where TKey : notnull where TRow : Row, new()
{
    // Rows are added and wiped, never removed one by one: so it enumerates them in the document's order.
    static readonly Dictionary<TKey, TRow> rows = [];
    static bool isLoaded;

    public static Dictionary<TKey, TRow>.KeyCollection Keys => Rows.Keys;

    public static int Count => Rows.Count;

    /// <summary>The rows themselves, for look-ups that should fail loudly.</summary>
    protected static Dictionary<TKey, TRow> Rows
    {
        get
        {
            if (!isLoaded) Load();
            return rows;
        }
    }

    static string Name => typeof(TSelf).Name;

    /// <summary>The stored row, shared by everybody: who wants to change it takes a copy. A missing one is logged and null.</summary>
    public static TRow? Get(TKey? id)
    {
        if (id is not null && Rows.TryGetValue(id, out TRow? row)) return row;
        Log.Error($"{Name} Exception - exl data not found - Id:{id} - no such row");
        return null;
    }

    public static bool Exist(TKey? id) => id is not null && Rows.ContainsKey(id);

    public static TRow? Copy(TKey? id) => Copy(Get(id));

    public static TRow? Copy(TRow? origin) => (TRow?)origin?.Clone();

    public static void Reload()
    {
        Rows.Clear();
        LoadJson();
    }

    /// <summary>Adds the rows of the document. One that is broken keeps the rows before the fault and throws.</summary>
    public static void LoadJson()
    {
        string text = ExcelManager.Instance.LoadJson($"Excel{Name}Data");
        if (text == "") return;
        using JsonDocument document = JsonDocument.Parse(text);
        foreach (JsonProperty entry in document.RootElement.EnumerateObject())
        {
            TRow row = new();
            row.Read(entry.Value);
            Rows.Add(TableKey.Parse<TKey>(entry.Name), row);
        }
    }

    static void Load()
    {
        // First, so that a broken document is reported once and not at every touch; a reload tries again.
        isLoaded = true;
        ExcelManager.Instance.AddReload(Reload);
        LoadJson();
    }

    string ITable.Name => Name;
    int ITable.Count => Count;
    Type ITable.KeyType => typeof(TKey);
    Type ITable.RowType => typeof(TRow);
    IEnumerable<Row> ITable.Rows => Rows.Values;
    void ITable.Reload() => Reload();
    IEnumerable<TKey> ITable<TKey, TRow>.Keys => Keys;
    bool ITable<TKey, TRow>.Exist(TKey id) => Exist(id);
    TRow? ITable<TKey, TRow>.Get(TKey id) => Get(id);
}
