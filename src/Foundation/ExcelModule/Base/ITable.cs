namespace ExcelModule;

/// <summary>A table that is known only by its name; see <see cref="Tables"/>.</summary>
public interface ITable
{
    string Name { get; }
    int Count { get; }
    Type KeyType { get; }
    Type RowType { get; }
    IEnumerable<Row> Rows { get; }

    void Reload();
}

/// <summary>A table for callers that know the key's type, and a class from which the rows descend.</summary>
public interface ITable<TKey, out TRow> : ITable where TRow : Row
{
    IEnumerable<TKey> Keys { get; }

    bool Exist(TKey id);
    TRow? Get(TKey id);
}
