using System.Text.Json;

namespace ExcelModule;

/// <summary>A row of a table: its public fields are the columns.</summary>
public abstract class Row
{
    /// <summary>A row of its own with the same cells; arrays are copied too.</summary>
    protected internal virtual Row Clone()
    {
        Row copy = (Row)MemberwiseClone();
        foreach (Column column in Column.ArraysOf(GetType())) column.CopyArray(copy);
        return copy;
    }

    /// <summary>Takes the columns that the document gives; the others keep what they have.</summary>
    internal void Read(JsonElement cells)
    {
        foreach (JsonProperty cell in cells.EnumerateObject()) Column.Find(GetType(), cell.Name)?.Read(this, cell.Value);
    }

    /// <summary>All cells with their labels, for the log.</summary>
    public override string ToString() => string.Concat(Column.Of(GetType()).Select(column => $"{column.Label}:[{string.Join(",", column.Values(this))}] "));
}
