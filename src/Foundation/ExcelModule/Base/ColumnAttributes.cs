namespace ExcelModule;

/// <summary>What the column is called in the log.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LabelAttribute(string text) : Attribute
{
    public string Text { get; } = text;
}

/// <summary>The cell holds keys of another table; of pairs the first number counts. 0 and less mean none.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class KeyAttribute(Type row, int[] signs) : Attribute
{
    /// <summary>The class of the rows; a key may stand in any table of a family.</summary>
    public Type Row { get; } = row;

    /// <summary>Numbers with a meaning of their own, which are no keys.</summary>
    public IReadOnlyList<int> Signs { get; } = signs;
}

public sealed class KeyAttribute<TTable>(params int[] signs) : KeyAttribute(new TTable().RowType, signs) where TTable : ITable, new();

/// <summary>The setting names a table of a family: any that has the same columns as the one given here.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class TableNameAttribute(Type row) : Attribute
{
    /// <summary>The class of that other table's rows.</summary>
    public Type Row { get; } = row;
}

public sealed class TableNameAttribute<TTable>() : TableNameAttribute(new TTable().RowType) where TTable : ITable, new();

/// <summary>The cell holds keys of <see cref="ConfigData.Language"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TextKeyAttribute : Attribute;

/// <summary>The cell holds the full path of an asset.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AssetPathAttribute : Attribute;

/// <summary>The cell holds names of sounds.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SoundNameAttribute : Attribute;

/// <summary>The cell holds the name of a piece of music.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class MusicNameAttribute : Attribute;

/// <summary>The cell names the class that gives the row its behaviour.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class ClassNameAttribute(Type marker) : Attribute
{
    /// <summary>What such a class carries, with its name.</summary>
    public Type Marker { get; } = marker;
}

public sealed class ClassNameAttribute<TMarker>() : ClassNameAttribute(typeof(TMarker)) where TMarker : Attribute;

/// <summary>The cell holds numbers for that class, as flat JSON.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ParametersAttribute : Attribute;
