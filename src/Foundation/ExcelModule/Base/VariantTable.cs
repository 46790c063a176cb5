namespace ExcelModule;

/// <summary>A table whose rows come in groups: a main row, and upgrades that are added to a copy of it.</summary>
public abstract class VariantTable<TSelf, TRow> : Table<TSelf, int, TRow> where TRow : VariantRow, new()
{
    /// <summary>The key of a group's main row, or -1.</summary>
    public static int GetMainKeyId(int groupId)
    {
        foreach ((int key, TRow row) in Rows)
            if (row.IsMain && row.GroupId == groupId) return key;
        return -1;
    }
}

public abstract class VariantRow : Row
{
    internal abstract int GroupId { get; }
    internal abstract bool IsMain { get; }

    /// <summary>An upgrade replaces a text only when it has one.</summary>
    protected static string? Newer(string? old, string? upgrade) => string.IsNullOrEmpty(upgrade) ? old : upgrade;
}
