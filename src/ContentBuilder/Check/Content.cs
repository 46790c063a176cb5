using System.Runtime.CompilerServices;
using Engine.Templates;
using GamePlay.Battle;

namespace ContentBuilder.Check;

/// <summary>A content folder with all its tables, as the checks see them, and the place where they put what is wrong.</summary>
public sealed class Content
{
    static readonly Type[] StandIns = [typeof(SkillObj), typeof(BulletState), typeof(BuffObj), typeof(BombObj), typeof(TrapObj), typeof(SummonerState)];

    readonly Dictionary<Row, (string File, int Line, string Key)> places = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<string, IReadOnlyDictionary<object, Row>> tables = [];
    readonly HashSet<string> assets;
    readonly ILookup<string, Type> classes = typeof(Logic).Assembly.GetTypes().ToLookup(type => type.Name);
    readonly OpenList open;

    public Content(string folder)
    {
        Folder = folder;
        open = OpenList.Read(folder);
        assets = [.. Directory.EnumerateFileSystemEntries(folder, "*", SearchOption.AllDirectories)
            .Select(entry => WithoutExtension("Assets/" + Path.GetRelativePath(folder, entry).Replace('\\', '/')))];
        foreach (ITable table in Tables.All) tables[table.Name] = TableFile.Read(folder, table, this);
    }

    public string Folder { get; }

    public List<TemplateProblem> Problems { get; } = [];

    /// <summary>False when a whole table is missing because its document is broken: whatever names its rows would look wrong, too.</summary>
    public bool IsReadable { get; private set; } = true;

    /// <summary>Assets that rows or templates name, that don't exist yet, and that may be missing.</summary>
    public SortedSet<string> OpenAssets { get; } = new(StringComparer.Ordinal);

    /// <summary>The path by which problems name a table's document.</summary>
    public static string FileOf(string table) => $"Assets/Bundles/ExcelData/Excel{table}Data.json";

    /// <summary>The rows of one table with their keys, in the document's order.</summary>
    public IReadOnlyDictionary<object, Row> Table(string name) => tables[name];

    /// <summary>All rows of a class; the tables of a family share one.</summary>
    public IEnumerable<TRow> Rows<TRow>() where TRow : Row => tables.Values.SelectMany(table => table.Values).OfType<TRow>();

    public TRow? Find<TRow>(object key) where TRow : Row => Find(typeof(TRow), key) as TRow;

    /// <summary>The row of that class with that key.</summary>
    public Row? Find(Type row, object key) =>
        Tables.All.Where(table => table.RowType == row).Select(table => tables[table.Name].GetValueOrDefault(key)).FirstOrDefault(found => found != null);

    /// <summary>A row that the game reads without asking whether it is there.</summary>
    public TRow? Require<TRow>(object key, string why) where TRow : Row
    {
        TRow? row = Find<TRow>(key);
        if (row == null) ReportTable<TRow>($"row {key} is missing: {why}");
        return row;
    }

    /// <summary>Whether the package will have the asset; if not, whether it may be missing still.</summary>
    public bool HasAsset(string path)
    {
        if (assets.Contains(WithoutExtension(path))) return true;
        if (!open.Has(path)) return false;
        OpenAssets.Add(path);
        return true;
    }

    public bool HasClass(string name) => classes.Contains(name) || open.Has(name);

    /// <summary>Battles find a class by its marker. Without the one that the row's kind needs they take a stand-in and don't say a word.</summary>
    public bool HasMarker(string name, Type marker) => classes[name].All(type => StandIns.Contains(type)
        || type.CustomAttributes.Any(tag => tag.AttributeType == marker && tag.ConstructorArguments is [{ Value: string marked }] && marked == name));

    /// <summary>Whether a class is one of these or comes from one.</summary>
    public bool IsKind(string? name, string[] kinds)
    {
        for (Type? type = classes[name ?? ""].FirstOrDefault(); type != null; type = type.BaseType)
            if (kinds.Contains(type.Name)) return true;
        return false;
    }

    public void Unless(Row row, bool fine, string message)
    {
        if (!fine) Report(row, message);
    }

    /// <summary>For columns whose 0 would ruin the row without a word.</summary>
    public void Positive(Row row, float value, [CallerArgumentExpression(nameof(value))] string cell = "") =>
        Unless(row, value > 0, $"{cell[(cell.LastIndexOf('.') + 1)..]} must be above 0");

    public void Report(Row row, string message)
    {
        (string file, int line, string key) = places[row];
        Problems.Add(new(file, line, $"{key}: {message}"));
    }

    /// <summary>For what may be missing while somebody tries something.</summary>
    public void ReportDraft(Row row, string message)
    {
        (string file, int line, string key) = places[row];
        Problems.Add(new(file, line, $"{key}: {message}") { IsDraft = true });
    }

    /// <summary>For what is wrong with a table as a whole.</summary>
    public void ReportTable<TRow>(string message) where TRow : Row => Problems.Add(new(FileOf(typeof(TRow).DeclaringType!.Name), 1, message));

    internal void ReportUnreadable(string file, int line, string message)
    {
        IsReadable = false;
        Problems.Add(new(file, line, message));
    }

    internal void Place(Row row, string file, int line, string key) => places[row] = (file, line, key);

    static string WithoutExtension(string path) => Path.ChangeExtension(path, null);
}
