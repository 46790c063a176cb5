using System.Reflection;
using System.Text.Json;

namespace ExcelModule;

/// <summary>A column of a table, which is a public field of its row class.</summary>
public sealed class Column
{
    static readonly Dictionary<Type, (Column[] All, Column[] Arrays, Dictionary<string, Column> ByName)> OfRows = [];

    readonly FieldInfo info;

    Column(FieldInfo info) => this.info = info;

    public string Name => info.Name;
    public Type Type => info.FieldType;
    public string Label => info.GetCustomAttribute<LabelAttribute>()?.Text ?? "";

    /// <summary>The columns of a row class, in the order in which it declares them.</summary>
    public static IReadOnlyList<Column> Of(Type row) => Columns(row).All;

    public static Column? Find(Type row, string name) => Columns(row).ByName.GetValueOrDefault(name);

    /// <summary>What the column is used for, as far as its row class says.</summary>
    public IEnumerable<T> Uses<T>() where T : Attribute => info.GetCustomAttributes<T>();

    public object? Get(Row row) => info.GetValue(row);

    /// <summary>The cell's values: one, or those of its array.</summary>
    public IEnumerable<object?> Values(Row row) => Get(row) is Array array ? array.Cast<object?>() : [Get(row)];

    internal static Column[] ArraysOf(Type row) => Columns(row).Arrays;

    internal void CopyArray(Row row)
    {
        if (info.GetValue(row) is Array { Length: > 0 } array) info.SetValue(row, array.Clone());
    }

    internal void Read(Row row, JsonElement cell) => info.SetValue(row, Value(cell, Type));

    static (Column[] All, Column[] Arrays, Dictionary<string, Column> ByName) Columns(Type row)
    {
        if (OfRows.TryGetValue(row, out var columns)) return columns;
        Column[] all = [.. row.GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => new Column(field))];
        return OfRows[row] = (all, [.. all.Where(column => column.Type.IsArray)], all.ToDictionary(column => column.Name));
    }

    static object? Value(JsonElement cell, Type type)
    {
        if (type == typeof(int)) return cell.GetInt32();
        if (type == typeof(float)) return cell.GetSingle();
        if (type == typeof(bool)) return cell.GetBoolean();
        if (type == typeof(string)) return cell.GetString();
        if (type.IsEnum) return cell.ValueKind == JsonValueKind.String ? Enum.Parse(type, cell.GetString()!) : Enum.ToObject(type, cell.GetInt32());
        if (type.IsArray) return ArrayOf(cell, type.GetElementType()!);
        // Two to four numbers, as an Int2 has.
        object numbers = Activator.CreateInstance(type)!;
        foreach (JsonProperty part in cell.EnumerateObject())
            if (type.GetField(part.Name) is { } number) number.SetValue(numbers, Value(part.Value, number.FieldType));
        return numbers;
    }

    static Array ArrayOf(JsonElement cells, Type type)
    {
        Array array = Array.CreateInstance(type, cells.GetArrayLength());
        int index = 0;
        foreach (JsonElement cell in cells.EnumerateArray()) array.SetValue(Value(cell, type), index++);
        return array;
    }
}
