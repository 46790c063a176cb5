namespace ContentBuilder.Audio;

/// <summary>A chord by its name: root and kind, as in "Dm7" or "Bbmaj7".</summary>
sealed class Chord
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["mmaj7"] = [0, 3, 7, 11],
        ["9"] = [0, 4, 7, 10, 14],
        ["m9"] = [0, 3, 7, 10, 14],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["7b9"] = [0, 4, 7, 10, 13],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8],
    };

    readonly int root;
    readonly int[] steps;

    Chord(int root, int[] steps) => (this.root, this.steps) = (root, steps);

    public static Chord Parse(string text)
    {
        int used = Pitch.ParseName(text, out int root);
        if (used > 0 && Kinds.TryGetValue(text[used..], out int[]? steps)) return new Chord(root, steps);
        throw new FormatException($"'{text}' is no chord; its kind may be {string.Join(", ", Kinds.Keys.Skip(1))}");
    }

    /// <summary>The notes of the chord counted upwards, 1 being its lowest root from a given note on.</summary>
    public int Note(int number, int from)
    {
        int place = number - 1;
        return Above(root, from) + steps[place % steps.Length] + (12 * (place / steps.Length));
    }

    /// <summary>
    /// All its notes close above a given note, so that chords follow each other with small steps. Half-tones would beat: the lower
    /// note of one goes up an octave.
    /// </summary>
    public int[] Close(int from)
    {
        int[] notes = [.. steps.Select(step => Above(root + step, from)).Order()];
        for (int i = notes.Length - 2; i >= 0; i--)
            if (notes[i + 1] - notes[i] == 1) notes[i] += 12;
        return [.. notes.Order()];
    }

    static int Above(int note, int from) => from + ((((note - from) % 12) + 12) % 12);
}
