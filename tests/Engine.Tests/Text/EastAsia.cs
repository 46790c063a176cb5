using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Engine.Tests.Text;

/// <summary>The letters of Chinese, Japanese and Korean come from the system's fonts. Where those are missing, tests leave out what needs them.</summary>
static partial class EastAsia
{
    const string Letters = "漢あ한";
    const int FirstLetter = 0x1100;

    public static bool IsReadable { get; } =
        Letters.All(static letter => SKFontManager.Default.MatchCharacter(letter) is { } face && new SKFont(face).ContainsGlyph(letter));

    /// <summary>The engine complains of a letter that such a font would have.</summary>
    public static bool Excuses(string complaint) =>
        !IsReadable && MissingLetter().Match(complaint) is { Success: true } letter
            && int.Parse(letter.Groups[1].Value, NumberStyles.HexNumber, CultureInfo.InvariantCulture) >= FirstLetter;

    [GeneratedRegex(@"^No font .*\(U\+(\w+)\)")]
    private static partial Regex MissingLetter();
}

/// <summary>
/// A test that is left out where the fonts are missing. The log shows no reason, so its name there is one, for all others that leave out something.
/// </summary>
sealed class EastAsianFactAttribute : FactAttribute
{
    public EastAsianFactAttribute()
    {
        if (!EastAsia.IsReadable) Skip = DisplayName = "Chinese, Japanese and Korean: this system has no fonts for them, install fonts-noto-cjk";
    }
}
