namespace Structure;

/// <summary>One reward of a battle's result, whatever it is.</summary>
public sealed class CommonData(EItemType type, object? data)
{
    public EItemType type = type;
    public object? data = data;

    public T? Get<T>() => data == null ? default : (T)data;
}
