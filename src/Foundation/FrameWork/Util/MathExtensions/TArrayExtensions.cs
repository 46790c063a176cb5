namespace MathExtensions;

public static class TArrayExtensions
{
    public static bool Contains<T>(this T[]? sources, T target) => sources != null && Array.IndexOf(sources, target) >= 0;

    /// <summary>Any element, each as likely as the others. The array must not be empty.</summary>
    public static T Random<T>(this T[] array) => array[Dice.Play.Int(0, array.Length)];

    /// <summary>The elements without those to remove, one removal for each.</summary>
    public static List<T> Remove<T>(this T[]? array, IEnumerable<T>? removes)
    {
        List<T> rest = [.. array ?? []];
        foreach (T remove in removes ?? []) rest.Remove(remove);
        return rest;
    }
}
