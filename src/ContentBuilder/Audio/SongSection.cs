/*
 * Collects chords and rows of steps while the file is read, and turns them into notes in the
 * tracks when the song plays the section. Read has to have added chords, or they must come from
 * the section it is like, before Play, as their beats alone set the length. Places are beats
 * within the section until Play adds the bar at which it starts.
 */
namespace ContentBuilder.Audio;

/// <summary>A part of a song: the chords of its bars, and what each track plays to them. Shorter rows repeat until the chords end.</summary>
sealed class SongSection
{
    readonly Song song;
    readonly Dictionary<Track, List<Step>> rows;
    readonly HashSet<Track> own = [];
    readonly List<(double Beats, Chord Chord)> chords;
    bool hasOwnChords;

    public SongSection(Song song, SongSection? like)
    {
        this.song = song;
        // Only the dictionary is copied; its lists still belong to the other section until Read
        // replaces them.
        rows = like == null ? [] : new(like.rows);
        chords = like == null ? [] : [.. like.chords];
    }

    public void Read(AudioLine line)
    {
        if (line.Key == "chords")
        {
            ReadChords(line);
            return;
        }

        Track track = song.Tracks.Find(track => track.Name == line.Key) ?? throw new FormatException($"there is no track '{line.Key}'");
        // The first line for a track starts a new list, which replaces the inherited row without
        // changing the other section; later lines add to it. A track that rests keeps an empty
        // list, which Play skips.
        if (own.Add(track)) rows[track] = [];
        if (line.Count == 1 && line[1] == "rests") return;
        double beats = SongReader.Beats(line[1]);
        foreach (string[] bar in Bars(line.Values(2)))
        {
            if (Math.Abs((bar.Length * beats) - song.BeatsInBar) > 0.001)
                throw new FormatException($"the bar '{string.Join(' ', bar)}' has {bar.Length} steps of {line[1]} instead of {song.BeatsInBar / beats}");
            foreach (string word in bar) rows[track].Add(new Step(beats, word));
        }
    }

    /// <summary>Writes the notes of this section into the tracks.</summary>
    /// <returns>How many bars it has.</returns>
    public int Play(int atBar)
    {
        double length = chords.Sum(chord => chord.Beats);
        if (length == 0) throw new FormatException("a section without chords has no length");
        foreach ((Track track, List<Step> steps) in rows)
        {
            SongNote? last = null;
            double beat = 0;
            // The tolerance keeps rounding in lengths such as 1/12 from adding a step at the end.
            // The beat moves on by the current step before i changes.
            for (int i = 0; steps.Count > 0 && beat < length - 0.001; beat += steps[i].Beats, i = (i + 1) % steps.Count)
            {
                last = steps[i].Play(track, last, (atBar * song.BeatsInBar) + beat, ChordAt(beat));
            }
        }

        return (int)Math.Round(length / song.BeatsInBar);
    }

    void ReadChords(AudioLine line)
    {
        if (!hasOwnChords) chords.Clear();
        hasOwnChords = true;
        foreach (string[] bar in Bars(line.Values()))
        {
            // The chords of a bar share it evenly: two in a bar of 4 beats get 2 each.
            foreach (string name in bar) chords.Add(((double)song.BeatsInBar / bar.Length, Chord.Parse(name)));
        }
    }

    Chord ChordAt(double beat)
    {
        foreach ((double beats, Chord chord) in chords)
        {
            // A beat on a border belongs to the next chord: with two chords of 2 beats, beat 2
            // leaves 0, then -2, and gets the second.
            if ((beat -= beats) < -0.001) return chord;
        }

        return chords[^1].Chord;
    }

    /// <summary>
    /// Joining the words first lets '|' stand alone or touch a word: "C | F G" gives the bars C and
    /// F G. Empty bars are dropped.
    /// </summary>
    static List<string[]> Bars(ReadOnlySpan<string> words) =>
        [.. string.Join(' ', words).Split('|').Select(bar => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(bar => bar.Length > 0)];
}
