using System.Globalization;
using System.Numerics;

namespace Engine.Templates;

/// <summary>Reads plain values from the text of an attribute.</summary>
static class ValueText
{
    static readonly char[] Separators = [' ', ','];

    /// <summary>The value of a type; false, with what was expected, when the text doesn't fit.</summary>
    public static bool TryParse(string text, Type type, out object? value, out string expected)
    {
        expected = "";
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) value = text;
        else if (type == typeof(bool)) (value, expected) = (bool.TryParse(text, out bool flag) ? flag : null, "true or false");
        else if (type.IsEnum)
            (value, expected) = (Enum.TryParse(type, text, out object? member) ? member : null, "one of " + string.Join(", ", Enum.GetNames(type)));
        else if (type == typeof(Vector2)) (value, expected) = (Numbers(text) is [var x, var y] ? new Vector2(x, y) : null, "two numbers");
        else if (type == typeof(Vector4)) (value, expected) = (Numbers(text) is [var a, var b, var c, var d] ? new Vector4(a, b, c, d) : null, "four numbers");
        else if (type == typeof(Color)) (value, expected) = (Color.TryParse(text, out Color color) ? color : null, "a colour like #FFA62B or #000000A0");
        else (value, expected) = (Number(text, type), type == typeof(float) || type == typeof(double) ? "a number" : "a whole number");
        return value != null;
    }

    /// <summary>Numbers with spaces or commas between them; null when one is unreadable.</summary>
    public static float[]? Numbers(string text)
    {
        string[] parts = text.Split(Separators, StringSplitOptions.RemoveEmptyEntries);
        float[] numbers = new float[parts.Length];
        for (int i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i])) return null;
        return numbers;
    }

    static object? Number(string text, Type type)
    {
        // To .NET a comma parts thousands: half a unit would become five.
        if (text.Contains(',')) return null;
        try { return Convert.ChangeType(text, type, CultureInfo.InvariantCulture); }
        catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException) { return null; }
    }
}
