using System.Diagnostics.CodeAnalysis;

namespace MathExtensions;

public static class TListExtensions
{
    /// <summary>Any element, each as likely as the others. The list must not be empty.</summary>
    public static T Random<T>(this List<T> list) => list[Dice.Play.Int(0, list.Count)];

    /// <summary>A new list with the elements of both; null only when both are null.</summary>
    [return: NotNullIfNotNull(nameof(list)), NotNullIfNotNull(nameof(merge))]
    public static List<T>? Merge<T>(this List<T>? list, List<T>? merge) => list == null && merge == null ? null : [.. list ?? [], .. merge ?? []];
}
