/*
 * Turns the JSON document of one table into row objects and reports whatever doesn't fit the
 * table's type. Read parses the whole document, then takes each entry through ReadCells, the
 * parsing of its key and CheckKey. A mistake in one row is reported and the loop goes on with the
 * next. RowLines walks the same bytes a second time to give each row its line.
 */
using System.Text.Json;

namespace ContentBuilder.Check;

/// <summary>Reads a document strictly: the game ignores what it doesn't know, but here it is a mistake.</summary>
static class TableFile
{
    /// <summary>
    /// Gives the rows by their parsed keys. A row with a wrong cell is reported but still in; one
    /// that is no object or has an unreadable key is left out, and of two rows with one key the
    /// first stays.
    /// </summary>
    public static Dictionary<object, Row> Read(string folder, ITable table, Content content)
    {
        Dictionary<object, Row> rows = [];
        string shown = Content.FileOf(table.Name), file = Path.Combine(folder, Path.GetRelativePath("Assets", shown));
        if (!File.Exists(file))
        {
            content.Problems.Add(new(shown, 1, "the table has no document; an empty one holds {}"));
            return rows;
        }
        byte[] bytes = SourceFile.ReadText(file);
        try
        {
            using JsonDocument document = JsonDocument.Parse(bytes);
            // Both sides list the outermost properties in document order, repeated names included,
            // so each entry meets its own line.
            foreach ((JsonProperty entry, int line) in document.RootElement.EnumerateObject().Zip(RowLines(bytes)))
            {
                Row row = (Row)Activator.CreateInstance(table.RowType)!;
                // Comes before any reading, since later reports name only the row.
                content.Place(row, shown, line, entry.Name);
                try
                {
                    ReadCells(row, entry.Value, content);
                    object key = TableKey.Parse(entry.Name, table.KeyType);
                    content.Unless(row, rows.TryAdd(key, row), "there is a row with this key already");
                    CheckKey(row, key, content);
                }
                catch (InvalidOperationException) { content.Report(row, "a row is an object with its columns"); }
                catch (Exception exception) when (exception is FormatException or ArgumentException or OverflowException)
                {
                    content.Report(row, "this is no key of the table");
                }
            }
        }
        catch (InvalidOperationException) { content.ReportUnreadable(shown, 1, "a document is an object with its rows"); }
        catch (JsonException exception)
        {
            // It goes on with the line, counted from 0.
            content.ReportUnreadable(shown, (int)(exception.LineNumber ?? 0) + 1, "broken JSON: " + exception.Message.Split(" LineNumber:")[0]);
        }
        // Empty after broken JSON, because Parse goes through the whole document before the first
        // row is made.
        return rows;
    }

    /// <summary>
    /// Throws InvalidOperationException when the cells are no object, which Read catches and
    /// reports.
    /// </summary>
    static void ReadCells(Row row, JsonElement cells, Content content)
    {
        HashSet<string> seen = [];
        foreach (JsonProperty cell in cells.EnumerateObject())
        {
            if (!seen.Add(cell.Name)) content.Report(row, $"{cell.Name} stands here twice");
            if (Column.Find(row.GetType(), cell.Name) is not { } column)
            {
                content.Report(row, $"there is no column {cell.Name}");
                continue;
            }
            try { column.Read(row, cell.Value); }
            catch (Exception exception) when (exception is FormatException or ArgumentException or InvalidOperationException)
            {
                content.Report(row, $"{cell.Name} can't be {cell.Value.GetRawText()}");
                continue;
            }
            if (HasUnknownPart(cell.Value, column.Type)) content.Report(row, $"{cell.Name} can't be {cell.Value.GetRawText()}");
            // A number can be read into an enum that has no member for it, so the values are
            // looked at again after reading.
            foreach (object? value in column.Values(row))
                if (value is null || value is Enum && !Enum.IsDefined(value.GetType(), value)) content.Report(row, $"{cell.Name} can't be {value ?? "null"}");
        }
    }

    /// <summary>Whether a pair has a number by another name than x and y: it would be 0.</summary>
    static bool HasUnknownPart(JsonElement cell, Type type) => cell.ValueKind switch
    {
        JsonValueKind.Array => cell.EnumerateArray().Any(one => HasUnknownPart(one, type.GetElementType()!)),
        JsonValueKind.Object => cell.EnumerateObject().Any(part => type.GetField(part.Name) == null),
        _ => false,
    };

    /// <summary>The first columns repeat the key.</summary>
    static void CheckKey(Row row, object key, Content content)
    {
        // A key of two values is a tuple and is compared with the first two columns, a single one
        // with the first: for (3, 7) they must hold 3 and 7.
        object[] parts = key is System.Runtime.CompilerServices.ITuple pair ? [pair[0]!, pair[1]!] : [key];
        foreach ((object part, Column column) in parts.Zip(Column.Of(row.GetType())))
            content.Unless(row, part.Equals(column.Get(row)), $"{column.Name} is {column.Get(row) ?? "empty"} and not as in the key");
    }

    /// <summary>The lines on which rows begin.</summary>
    static List<int> RowLines(byte[] bytes)
    {
        List<int> lines = [];
        Utf8JsonReader reader = new(bytes);
        int line = 1;
        for (long at = 0; reader.Read();)
        {
            line += bytes.AsSpan((int)at, (int)(reader.TokenStartIndex - at)).Count((byte)'\n');
            at = reader.TokenStartIndex;
            // At depth 1 stand the names of rows; the names of their columns are deeper.
            if (reader.TokenType == JsonTokenType.PropertyName && reader.CurrentDepth == 1) lines.Add(line);
        }
        return lines;
    }
}
