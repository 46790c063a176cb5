using System.Globalization;

namespace ExcelModule;

/// <summary>Keys as the documents write them: a number, the name or number of an enum's member, a text, or two numbers as in "3#@#2".</summary>
public static class TableKey
{
    const string Separator = "#@#";

    public static TKey Parse<TKey>(string text) => (TKey)Parse(text, typeof(TKey));

    public static object Parse(string text, Type type)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(int)) return Number(text);
        if (type.IsEnum) return Enum.Parse(type, text);
        string[] pieces = text.Split(Separator);
        if (pieces.Length < 2) throw new FormatException($"'{text}' is no pair of numbers.");
        Type[] parts = type.GetGenericArguments();
        return Activator.CreateInstance(type, Part(pieces[0], parts[0]), Part(pieces[1], parts[1]))!;
    }

    static object Part(string text, Type type) => type.IsEnum ? Enum.ToObject(type, Number(text)) : Number(text);

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
