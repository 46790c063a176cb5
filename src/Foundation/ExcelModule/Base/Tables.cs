namespace ExcelModule;

/// <summary>All tables by their class names, for names that come from settings and from other tables. Looking one up doesn't load it.</summary>
public static class Tables
{
    static readonly Dictionary<string, ITable> ByName = typeof(Tables).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(ITable)))
        .Select(type => (ITable)Activator.CreateInstance(type)!)
        .ToDictionary(table => table.Name);

    public static IReadOnlyCollection<ITable> All => ByName.Values;

    public static ITable? Find(string name) => ByName.GetValueOrDefault(name);

    /// <summary>Asks the named table something, and gives the failure when that can't be answered. Never throws.</summary>
    internal static TAnswer Ask<TAnswer>(string caller, string operation, string className, int id, TAnswer failure, Func<ITable, int, TAnswer> answer)
    {
        try
        {
            if (Find(className) is { } table) return answer(table, id);
            DLog.LogError("找不到类型:ConfigData." + className);
        }
        catch (Exception exception)
        {
            DLog.LogError($"{caller}.{operation}(ConfigData.{className}) error:[{exception.Message}]");
        }
        return failure;
    }

    /// <summary>The table as one with whole numbers for keys, or null when it has others.</summary>
    internal static ITable<int, Row>? ByNumber(ITable table, string operation)
    {
        if (table is ITable<int, Row> found) return found;
        DLog.LogError($"找不到静态方法:ConfigData.{table.Name}:{operation}");
        return null;
    }
}
