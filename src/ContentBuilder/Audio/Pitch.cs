namespace ContentBuilder.Audio;

/// <summary>Notes by name: "A4" is 440 Hz, "F#3" and "Bb3" have sharps and flats. As numbers, middle C ("C4") is 60.</summary>
static class Pitch
{
    public const int MiddleC = 60;

    public static double Hertz(double note) => 440 * Math.Pow(2, (note - 69) / 12);

    /// <summary>A note or a frequency.</summary>
    public static double ParseHertz(string text) => char.IsLetter(text[0]) ? Hertz(Parse(text)) : AudioLine.Number(text, 1, 20000);

    public static int Parse(string text)
    {
        int used = ParseName(text, out int name);
        if (used > 0 && text.Length == used + 1 && text[used] is >= '0' and <= '8') return name + (12 * (text[used] - '0' + 1));
        throw new FormatException($"'{text}' is not a note like A4, F#3 or Bb5");
    }

    /// <summary>Reads a name without octave from the start of a text, as 0 (C) to 11 (B).</summary>
    /// <returns>How many characters it has; 0 when there is no name.</returns>
    public static int ParseName(string text, out int name)
    {
        name = text.Length == 0 ? -1 : text[0] switch { 'C' => 0, 'D' => 2, 'E' => 4, 'F' => 5, 'G' => 7, 'A' => 9, 'B' => 11, _ => -1 };
        if (name < 0) return 0;
        if (text.Length == 1 || text[1] is not ('#' or 'b')) return 1;
        name += text[1] == '#' ? 1 : -1;
        return 2;
    }
}
