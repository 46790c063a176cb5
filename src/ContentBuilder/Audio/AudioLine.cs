using System.Globalization;

namespace ContentBuilder.Audio;

/// <summary>One line of a sound or song: a key word and its values.</summary>
sealed class AudioLine(string[] words)
{
    public string Key => words[0];
    public int Count => words.Length - 1;

    /// <summary>A value by its place, from 1.</summary>
    public string this[int place] => place <= Count ? words[place] : throw new FormatException($"'{Key}' needs {(place == 1 ? "a value" : $"{place} values")}");

    public ReadOnlySpan<string> Values(int from = 1) => words.AsSpan(Math.Min(from, words.Length));

    public double Number(int place, double least = 0, double most = double.MaxValue) => Number(this[place], least, most);

    /// <summary>A number that may be left out.</summary>
    public double Number(int place, double least, double most, double otherwise) => place > Count ? otherwise : Number(place, least, most);

    public void NoMoreThan(int values)
    {
        if (Count <= values) return;
        string allowed = values == 0 ? "no value" : values == 1 ? "one value" : $"{values} values";
        throw new FormatException($"'{Key}' takes {allowed}, not {Count}");
    }

    public FormatException Unknown() => new($"unknown word '{Key}'");

    public static double Number(string text, double least, double most)
    {
        if (!double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number)) throw new FormatException($"'{text}' is not a number");
        if (number >= least && number <= most) return number;
        string limits = most == double.MaxValue
            ? string.Create(CultureInfo.InvariantCulture, $"less than {least}")
            : string.Create(CultureInfo.InvariantCulture, $"not between {least} and {most}");
        throw new FormatException($"{text} is {limits}");
    }
}
