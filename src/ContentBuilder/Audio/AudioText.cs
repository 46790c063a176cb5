using System.Text;

namespace ContentBuilder.Audio;

/// <summary>
/// Reads the text files of sounds and songs: a line is a key word and its values; what follows a " #" is a remark.
/// Every mistake is reported with its line, and the reading goes on.
/// </summary>
sealed class AudioText(Problems problems)
{
    readonly StringBuilder all = new();

    public bool HasMistakes { get; private set; }

    /// <summary>All that was read: the same text makes the same sound.</summary>
    public override string ToString() => all.ToString();

    /// <summary>Hands every line to the reader, which throws <see cref="FormatException"/> for those it can't use.</summary>
    /// <returns>False when there is no such file.</returns>
    public bool Read(SourceFile file, Action<AudioLine> read)
    {
        if (!File.Exists(file.File)) return false;
        string[] lines = File.ReadAllLines(file.File);
        for (int i = 0; i < lines.Length; i++)
        {
            int remark = lines[i].StartsWith('#') ? 0 : lines[i].IndexOf(" #", StringComparison.Ordinal);
            string[] words = (remark < 0 ? lines[i] : lines[i][..remark]).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            all.AppendJoin(' ', words).Append('\n');
            try { read(new AudioLine(words)); }
            catch (FormatException mistake) { Add(file, i + 1, mistake.Message); }
        }
        return true;
    }

    public void Add(SourceFile file, int line, string mistake)
    {
        HasMistakes = true;
        problems.Add(file.Path, line, mistake);
    }
}
