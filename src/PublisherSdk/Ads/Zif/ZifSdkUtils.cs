/*
 * Reads each value by way of its invariant text, so a JSON number and the same number in quotes
 * give one result. What is missing, null or unreadable gives the caller's default instead of an
 * exception.
 */
using System.Globalization;

namespace Quelto.ZIF;

/// <summary>Reads values out of the ad network's events, which may hold anything.</summary>
public static class ZifSdkUtils
{
    /// <summary>
    /// An empty text counts as missing and gives the default, too.
    /// </summary>
    public static string GetStringFromDictionary(IReadOnlyDictionary<string, object?> dictionary, string key, string defaultValue = "") =>
        TextOf(dictionary, key) is { Length: > 0 } text ? text : defaultValue;

    /// <summary>
    /// Takes true and false in any case, as a JSON value or in quotes. A 1 or "yes" gives the
    /// default.
    /// </summary>
    public static bool GetBoolFromDictionary(IReadOnlyDictionary<string, object?> dictionary, string key, bool defaultValue = false) =>
        bool.TryParse(TextOf(dictionary, key), out bool value) ? value : defaultValue;

    /// <summary>
    /// Exponents and group commas are accepted: "1,234.5" gives 1234.5 on every device, whatever
    /// its language.
    /// </summary>
    public static double GetDoubleFromDictionary(IReadOnlyDictionary<string, object?> dictionary, string key, double defaultValue = 0) =>
        double.TryParse(TextOf(dictionary, key), NumberStyles.Any, CultureInfo.InvariantCulture, out double value) ? value : defaultValue;

    /// <summary>
    /// "12.0" gives 12, but "12.5" and 3000000000, which is beyond int, give the default.
    /// </summary>
    public static int GetIntFromDictionary(IReadOnlyDictionary<string, object?> dictionary, string key, int defaultValue = 0) =>
        int.TryParse(TextOf(dictionary, key), NumberStyles.Any, CultureInfo.InvariantCulture, out int value) ? value : defaultValue;

    public static string ToInvariantString(object? value) => string.Format(CultureInfo.InvariantCulture, "{0}", value);

    static string? TextOf(IReadOnlyDictionary<string, object?> dictionary, string key) =>
        dictionary.TryGetValue(key, out object? value) && value != null ? ToInvariantString(value) : null;
}
