namespace GamePlay.Battle;

/// <summary>
/// A unit's copies of one table's rows. A group is a main row, such as that of a skill, with its upgrades: the unit has one copy for each group,
/// to which the upgrades that it learns are added. Who holds a row sees it grow: it stays the same object.
/// </summary>
/// <param name="add">Adds the second row to the first, and gives the first.</param>
sealed class RowOverlay<TTable, TRow>(Func<TRow, TRow, TRow> add) where TRow : VariantRow, new()
{
    /// <summary>Null as long as there are none: most units use few tables.</summary>
    Dictionary<int, TRow>? rows;

    /// <summary>Adds an upgrade to its group's row, which is taken from the table first if need be. The main row itself counts once.</summary>
    public void Upgrade(int key)
    {
        if (!VariantTable<TTable, TRow>.Exist(key)) return;
        TRow upgrade = VariantTable<TTable, TRow>.Get(key)!;
        rows ??= [];
        if (rows.TryGetValue(upgrade.GroupId, out TRow? held))
        {
            if (!upgrade.IsMain) add(held, upgrade);
        }
        else if (upgrade.IsMain)
        {
            rows[upgrade.GroupId] = VariantTable<TTable, TRow>.Copy(upgrade)!;
        }
        else if (VariantTable<TTable, TRow>.Copy(VariantTable<TTable, TRow>.GetMainKeyId(upgrade.GroupId)) is { } main)
        {
            rows[upgrade.GroupId] = add(main, upgrade);
        }
    }

    /// <summary>The unit's row of a key's group; null when the table has no such key.</summary>
    public TRow? Get(int key)
    {
        if (VariantTable<TTable, TRow>.Get(key) is not { } row) return null;
        rows ??= [];
        if (!rows.TryGetValue(row.GroupId, out TRow? held)) rows[row.GroupId] = held = VariantTable<TTable, TRow>.Copy(row)!;
        return held;
    }
}
