using System.Globalization;

namespace Base;

/// <summary>
/// Fills small records of parameters from flat JSON: whole and broken numbers, truth values and lists of numbers, by the names of the
/// record's public fields. What doesn't fit is left out, never reported.
/// </summary>
public static class SimpleJsonParser
{
    public static T Deserialize<T>(string? json) where T : new()
    {
        T target = new();
        return Deserialize(json, ref target);
    }

    /// <summary>Fields that the text doesn't name keep their values.</summary>
    public static T Deserialize<T>(string? json, ref T target)
    {
        object? record = target;
        DeserializeInternal(json, record);
        return target = (T)record!;
    }

    /// <param name="json">The text.</param>
    /// <param name="target">The record; a struct in its box.</param>
    public static void DeserializeInternal(string? json, object? target)
    {
        if (string.IsNullOrEmpty(json) || target == null) return;
        for (int at = json.IndexOf('"'); at >= 0 && at < json.Length; at = json.IndexOf('"', at))
        {
            int nameEnd = json.IndexOf('"', at + 1);
            int colon = nameEnd < 0 ? -1 : json.IndexOf(':', nameEnd);
            if (colon < 0) return;
            int start = colon + 1;
            while (start < json.Length && char.IsWhiteSpace(json[start])) start++;
            at = Fill(json, target, json[(at + 1)..nameEnd], start) ?? nameEnd + 1;
        }
    }

    /// <summary>Where a plain value ends: at the next comma or brace.</summary>
    public static int FindValueEnd(string json, int start)
    {
        int end = json.AsSpan(start).IndexOfAny(',', '}');
        return end < 0 ? json.Length : start + end;
    }

    public static List<int> ParseIntList(string json, int start, int end) => ParseList<int>(json, start, end, "-0123456789", NumberStyles.Integer);

    public static List<float> ParseFloatList(string json, int start, int end) => ParseList<float>(json, start, end, "-.0123456789", NumberStyles.Float);

    /// <summary>Gives the field its value and tells where to read on; null when there is no such field or no such kind of field.</summary>
    static int? Fill(string json, object target, string name, int start)
    {
        if (target.GetType().GetField(name) is not { } field) return null;
        Type type = field.FieldType;
        if (type == typeof(int) || type == typeof(float) || type == typeof(bool))
        {
            int end = FindValueEnd(json, start);
            ReadOnlySpan<char> text = json.AsSpan(start, end - start);
            if (type == typeof(int) && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int whole)) field.SetValue(target, whole);
            if (type == typeof(float) && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
                field.SetValue(target, number);
            if (type == typeof(bool) && bool.TryParse(text.Trim(), out bool truth)) field.SetValue(target, truth);
            return end;
        }
        int bracket = start < json.Length ? json.IndexOf(']', start) : -1;
        if (bracket < 0) return null;
        if (type == typeof(List<int>)) field.SetValue(target, ParseIntList(json, start, bracket));
        else if (type == typeof(int[])) field.SetValue(target, ParseIntList(json, start, bracket).ToArray());
        else if (type == typeof(List<float>)) field.SetValue(target, ParseFloatList(json, start, bracket));
        else if (type == typeof(float[])) field.SetValue(target, ParseFloatList(json, start, bracket).ToArray());
        else return null;
        return bracket + 1;
    }

    static List<T> ParseList<T>(string json, int start, int end, string firstSigns, NumberStyles style) where T : System.Numerics.INumber<T>
    {
        List<T> numbers = [];
        // The bracket at the start is skipped unseen.
        for (int at = start + 1; at < end; at++)
        {
            if (!firstSigns.Contains(json[at])) continue;
            int length = json.AsSpan(at, end - at).IndexOfAny(',', ']');
            if (length < 0) length = end - at;
            if (T.TryParse(json.AsSpan(at, length), style, CultureInfo.InvariantCulture, out T? number)) numbers.Add(number);
            at += length;
        }
        return numbers;
    }
}
