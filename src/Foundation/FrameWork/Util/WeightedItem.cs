namespace FrameWork;

/// <summary>Something to draw, as likely as its weight.</summary>
public sealed class WeightedItem<T>(T item, int weight)
{
    public T Item = item;
    public int Weight = Math.Max(weight, 0);
}

public sealed class WeightedItemGroup<T>(IEnumerable<WeightedItem<T>> items)
{
    public List<WeightedItem<T>> items = [.. items];
}
