namespace ExcelModule;

/// <summary>What the column is called in the log.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LabelAttribute(string text) : Attribute
{
    public string Text { get; } = text;
}

/// <summary>The cell holds keys of another table; of pairs the first number counts. 0 and less mean none.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class KeyAttribute(Type table) : Attribute
{
    public Type Table { get; } = table;
}

public sealed class KeyAttribute<TTable>() : KeyAttribute(typeof(TTable)) where TTable : ITable;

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
public sealed class ClassNameAttribute : Attribute;

/// <summary>The cell holds numbers for that class, as flat JSON.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ParametersAttribute : Attribute;
