/*
 * Goes through the shipped tables column by column and notes values that stand out: enum members
 * that no row uses, Int2 pairs with an x but a zero y, and zeros in whole-number arrays whose
 * column name contains "Num". The result is a text file with one finding per line.
 */
using Structure;

namespace Game.Tests.ExcelModule;

public sealed class PromiseTests : IDisposable
{
    readonly TablePackage package = new();

    public PromiseTests() => package.ShipOurs();

    public void Dispose() => package.Dispose();

    [Fact]
    public void Explore()
    {
        List<string> text = [];
        foreach (ITable table in Tables.All)
        {
            if (table.Count == 0) { text.Add($"EMPTY {table.Name}"); continue; }
            foreach (Column column in Column.Of(table.RowType))
            {
                object? blank = column.Get((Row)Activator.CreateInstance(table.RowType)!);
                if (table.Rows.All(row => Same(column.Get(row), blank))) text.Add($"{table.Name}.{column.Name}");
            }
        }
        text.Clear();
        foreach (ITable table in Tables.All.Where(static table => table.Count > 0))
            foreach (Column column in Column.Of(table.RowType))
            {
                // An array column is judged by the type of its elements, so single values and
                // lists take the same path below.
                Type type = column.Type.IsArray ? column.Type.GetElementType()! : column.Type;
                object?[] values = [.. table.Rows.SelectMany(column.Values)];
                if (type.IsEnum)
                {
                    // Boxed enum values are equal when type and number agree, so Contains works on
                    // plain objects.
                    string[] missing = [.. Enum.GetValues(type).Cast<object>().Where(v => !values.Contains(v)).Select(v => v.ToString()!)];
                    if (missing.Length > 0) text.Add($"ENUM {table.Name}.{column.Name}: {string.Join(' ', missing)}");
                }
                else if (type == typeof(Int2)) foreach (Row row in table.Rows) foreach (Int2 v in column.Values(row).Cast<Int2>()) if (v.x != 0 && v.y == 0) text.Add($"ZERO {table.Name}.{column.Name} {row}"[..Math.Min(200, $"ZERO {table.Name}.{column.Name} {row}".Length)]);
                // The check of the element type has to come first, because unboxing anything but
                // an int with this cast would throw.
                if (column.Type.IsArray && type == typeof(int) && column.Name.Contains("Num") && values.Any(v => (int)v! == 0)) text.Add($"ZERONUM {table.Name}.{column.Name}");
            }
        File.WriteAllLines("/tmp/lobbyrows/empty.txt", text);
    }

    /// <summary>
    /// Equals compares arrays by reference, so two empty ones could count as different; any empty
    /// array is therefore taken as blank.
    /// </summary>
    static bool Same(object? one, object? blank) => one is Array { Length: 0 } || Equals(one, blank);
}
