using System.Globalization;

namespace Quelto.Plimsa.Core.Extensions;

public static class BoolExtensions
{
    public static int ToInt(this bool value) => value ? 1 : 0;
    public static int? ToInt(this bool? value) => value?.ToInt();
}

public static class DateTimeExtension
{
    /// <summary>The date as it stands, whatever its time zone, as "2024-03-05T09:07:03.250Z".</summary>
    public static string ToIsoFormat(this DateTime date, CultureInfo? culture = null) =>
        date.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", culture ?? CultureInfo.InvariantCulture);
}

public static class DictionaryExtension
{
    public static void AddIfNotNull(this Dictionary<string, object> values, string key, object? value)
    {
        if (value != null) values.Add(key, value);
    }

    public static void AddIfNotNull(this Dictionary<string, object> values, string key, string? value)
    {
        if (!string.IsNullOrEmpty(value)) values.Add(key, value);
    }

    public static void AddIfNotNull<T>(this Dictionary<string, object> values, string key, T? value) where T : struct
    {
        if (value != null) values.Add(key, value.Value);
    }
}
