using System.Globalization;
using System.Reflection;

namespace Playthrough;

// How the options are read and explained.
sealed partial record Options
{
    const int NameWidth = 27, ExampleWidth = 53;

    static readonly (string Arguments, string Meaning)[] examples =
    [
        ("--chapter 1 --seed 7 --shots /tmp/shots", "one battle, with pictures"),
        ("--chapter 5 --shots /tmp/shots --film 50-53", "and three seconds of it in tenths"),
        ("--chapter 2-7 --players 20 --cores 4", "twenty people in each chapter, four at a time, and a table"),
        ("--chapter 7 --day 30 --players 20 --cores 4", "the last building, by those who have played for thirty days"),
        ("--day 30 --diary --family 1", "what one of them has bought"),
        ("--day 30 --data /tmp/old", "leaves his saves there: play on with src/Kestrune -- --data /tmp/old"),
        ("--chapter 0 --battles 11 --spends --data /tmp/new", "somebody's first evening"),
        ("--chapter 0 --only keys", "the first battle without a mouse"),
        ("--window --battles 3", "three battles before your eyes"),
        ("--tour --level 15 --date 2026-04-03", "the lobby in the middle of a festival"),
        ("--tap-at-random --seed 7", "ten minutes of hasty taps"),
        ("--account backend --games-player nova --data /tmp/a", "then with --data /tmp/b: same player, same progress"),
    ];

    static readonly Dictionary<Type, Func<string, object>> readers = new()
    {
        [typeof(string)] = static text => text,
        [typeof(int)] = static text => ReadWhole(text),
        [typeof(float)] = static text => ReadNumber(text),
        [typeof((int, int))] = static text => (ReadWhole(text.Split('-')[0]), ReadWhole(text.Split('-')[^1])),
        [typeof((float, float))] = static text => (ReadNumber(text.Split('-', ':')[0]), ReadNumber(text.Split('-', ':')[^1])),
        [typeof(DateTime?)] = static text => DateTime.Parse(text, CultureInfo.InvariantCulture),
        [typeof(Tools)] = static text => Enum.Parse<Tools>(text, true),
    };

    static readonly (string Name, OptionAttribute Row, PropertyInfo Property)[] all =
    [
        .. from property in typeof(Options).GetProperties()
           let row = property.GetCustomAttribute<OptionAttribute>()
           where row != null
           select (NameOf(property), row, property),
    ];

    public static string Usage =>
        $"""
        usage: dotnet run -c Release --project tests/Playthrough -- [OPTION...]
        Somebody plays the game, as fast as it goes, and prints a line of JSON for each battle. Whatever looks wrong in one is an error.

        {string.Join('\n', all.Select(static option => $"  {option.Name} {option.Row.Value}".PadRight(NameWidth) + option.Row.Meaning))}

        Heroes with a past live through it by the game's own rules. They are kept in artifacts/heroes until content or rules change.

        {string.Join('\n', examples.Select(static example => $"  {example.Arguments.PadRight(ExampleWidth)}{example.Meaning}"))}
        """;

    /// <summary>Throws an <see cref="ArgumentException"/> when something isn't understood, or doesn't go together.</summary>
    public static Options Parse(string[] args)
    {
        Options options = new();
        for (int i = 0; i < args.Length; i++)
        {
            (string name, OptionAttribute row, PropertyInfo property) = Array.Find(all, option => option.Name == args[i]);
            if (name == null) throw new ArgumentException($"There is no option {args[i]}.");
            if (row.Value == "") property.SetValue(options, true);
            else if (Read(property.PropertyType, args.ElementAtOrDefault(++i)) is { } value) property.SetValue(options, value);
            else throw new ArgumentException($"{name}: expected {row.Value}.");
        }
        if (options.Contradiction is { } contradiction) throw new ArgumentException(contradiction);
        int least = options.Match && !options.HasPast ? MatchLevel : 1;
        return options with { Tour = options.Tour || options.Marks, Level = Math.Max(options.Level, least) };
    }

    static object? Read(Type type, string? text)
    {
        try { return text == null ? null : readers[type](text); }
        catch (Exception exception) when (exception is FormatException or OverflowException or ArgumentException) { return null; }
    }

    static int ReadWhole(string text) => int.Parse(text, NumberStyles.None, CultureInfo.InvariantCulture);
    static float ReadNumber(string text) => float.Parse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture);

    static string NameOf(PropertyInfo property) =>
        string.Concat(property.Name.Select(static letter => char.IsUpper(letter) ? $"-{char.ToLowerInvariant(letter)}" : $"{letter}")).Insert(0, "-");
}

/// <summary>Makes a property of <see cref="Options"/> one that can be asked for.</summary>
/// <param name="value">How its value is written; a switch has none.</param>
/// <param name="meaning">What the usage says about it.</param>
[AttributeUsage(AttributeTargets.Property)]
sealed class OptionAttribute(string value, string meaning) : Attribute
{
    public string Value => value;
    public string Meaning => meaning;
}
