namespace FrameWork;

/// <summary>Short numbers for screens, and fields by their names.</summary>
public static class FrameUtils
{
    /// <summary>Thousands, millions and billions with two decimals and a letter; anything smaller in the caller's format.</summary>
    public static string FormatNumber(int number, string format = "") => Shortened(number) ?? number.ToString(format, LocalizationManager.Numbers);

    public static string FormatNumber(float number, string format = "") => Shortened(number) ?? number.ToString(format, LocalizationManager.Numbers);

    /// <summary>Writes what somebody owns, rounded down: he could count on it.</summary>
    public static string FormatHeld(int number)
    {
        int lastDigit = number switch { >= 1_000_000_000 => 10_000_000, >= 1_000_000 => 10_000, >= 1_000 => 10, _ => 1 };
        return FormatNumber(number - number % lastDigit);
    }

    public static object? GetPropValue(object src, string propName) => src.GetType().GetProperty(propName)!.GetValue(src);

    public static object? GetFieldValue(object src, string fieldName) => src.GetType().GetField(fieldName)!.GetValue(src);

    public static T? GetFieldValue<T>(object src, string fieldName) => (T?)GetFieldValue(src, fieldName);

    public static void SetFieldValue<T>(object src, string fieldName, T value) => src.GetType().GetField(fieldName)!.SetValue(src, value);

    public static int IndexOf<T>(T[]? array, T item) => array == null ? -1 : Array.IndexOf(array, item);

    static string? Shortened(double number) => Math.Abs(number) switch
    {
        >= 1e9 => (number / 1e9).ToString("0.00B", LocalizationManager.Numbers),
        >= 1e6 => (number / 1e6).ToString("0.00M", LocalizationManager.Numbers),
        >= 1e3 => (number / 1e3).ToString("0.00K", LocalizationManager.Numbers),
        _ => null,
    };
}
