using ContentBuilder;
using ContentBuilder.Audio;

namespace Game.Tests.Audio;

/// <summary>What makes people switch the music off: notes that rub, and a figure that comes again and again.</summary>
public class TuneTests
{
    const double TenMinutes = 600;

    /// <summary>In beats. What is faster shimmers.</summary>
    const double Eighth = 0.49;

    /// <summary>From here on upwards there are tunes, below there is the bass: G3 and E3.</summary>
    const int LowestOfTune = 55, HighestOfBass = 51;

    /// <summary>Tracks softer than this only accompany.</summary>
    const double Foreground = -30;

    static readonly string Folder = Path.Combine(TablePackage.Assets, "Bundles/Audio/Bgm");

    public static TheoryData<string> Songs => [.. Directory.EnumerateFiles(Folder).Select(file => Path.GetFileNameWithoutExtension(file)).Order()];

    /// <summary>A figure is three notes, one of them a step away: the same steps in the same rhythm, wherever it begins.</summary>
    [Theory, MemberData(nameof(Songs))]
    public void No_figure_of_a_tune_wears_out(string name)
    {
        Song song = Read(name);
        Dictionary<(int, int, double, double), HashSet<double>> figures = [];
        foreach (Track track in song.Tracks.Where(track => track.Level >= Foreground))
        {
            (double Beat, int Pitch)[] tune = [.. track.Notes.SelectMany(Line).Where(note => note.Pitch >= LowestOfTune).OrderBy(note => note.Beat)];
            for (int i = 2; i < tune.Length; i++)
            {
                (int first, int second) = (tune[i - 1].Pitch - tune[i - 2].Pitch, tune[i].Pitch - tune[i - 1].Pitch);
                (double toFirst, double toSecond) = (tune[i - 1].Beat - tune[i - 2].Beat, tune[i].Beat - tune[i - 1].Beat);
                // Leaps and repeated notes are chords and drums, and after a long rest something new begins.
                if (first == 0 || second == 0 || Math.Min(Math.Abs(first), Math.Abs(second)) > 2) continue;
                if (Math.Min(toFirst, toSecond) < Eighth || toFirst + toSecond > song.BeatsInBar) continue;
                (int, int, double, double) figure = (first, second, toFirst, toSecond);
                if (!figures.TryGetValue(figure, out HashSet<double>? beats)) figures[figure] = beats = [];
                beats.Add(tune[i - 2].Beat);
            }
        }
        double rounds = TenMinutes / song.Seconds(song.Bars * song.BeatsInBar);
        Assert.All(figures, figure => Assert.True(figure.Value.Count * rounds <= 25,
            $"{figure.Key} comes {figure.Value.Count * rounds:0} times in ten minutes, in bars {string.Join(' ', figure.Value.Order().Select(beat => Bar(song, beat)))}"));
    }

    [Theory, MemberData(nameof(Songs))]
    public void No_two_notes_rub(string name)
    {
        Song song = Read(name);
        // Drums are written as middle C, and have no pitch.
        IEnumerable<Track> pitched = song.Tracks.Where(track => track.Notes.Exists(note => note.Pitches is not [Pitch.MiddleC]));
        (string Name, double Start, double End, int Pitch)[] notes =
            [.. pitched.SelectMany(track => track.Notes.SelectMany(Held).Select(held => (track.Name, held.Start, held.End, held.Pitch))).OrderBy(note => note.Start)];
        Dictionary<(int Bar, string), double> rubs = [];
        for (int i = 0; i < notes.Length; i++)
        {
            for (int j = i + 1; j < notes.Length && notes[j].Start < notes[i].End; j++)
            {
                var (low, high) = notes[i].Pitch < notes[j].Pitch ? (notes[i], notes[j]) : (notes[j], notes[i]);
                bool isBass = low.Pitch <= HighestOfBass;
                double together = Math.Min(notes[i].End, notes[j].End) - notes[j].Start;
                if (together < Eighth || (isBass ? (high.Pitch - low.Pitch) % 12 != 1 || IsRoot(low) : high.Pitch - low.Pitch != 1)) continue;
                (int, string) place = (Bar(song, notes[j].Start), $"{low.Name} under {high.Name}");
                rubs[place] = rubs.GetValueOrDefault(place) + (isBass ? 2 : 1) * together;
            }
        }
        // A voice may lean on its neighbour for a beat, and the bass pass it in half of one.
        Assert.All(rubs, rub => Assert.True(rub.Value < 1.01, $"bar {rub.Key}"));

        // On what the bar begins with its chord was built, however that bites.
        bool IsRoot((string Name, double Start, double End, int Pitch) bass) =>
            notes.Any(note => note.Name == bass.Name && note.Start == Math.Floor(bass.Start / song.BeatsInBar) * song.BeatsInBar && (note.Pitch - bass.Pitch) % 12 == 0);
    }

    static int Bar(Song song, double beat) => (int)(beat / song.BeatsInBar) + 1;

    static IEnumerable<(double Beat, int Pitch)> Line(SongNote note) => [(note.Beat, note.Pitches.Max()), .. note.Glides];

    static IEnumerable<(double Start, double End, int Pitch)> Held(SongNote note)
    {
        if (note.Glides.Count == 0) return note.Pitches.Select(pitch => (note.Beat, note.Beat + note.Beats, pitch));
        (double Beat, int Pitch)[] line = [.. Line(note)];
        return line.Select((from, i) => (from.Beat, i + 1 < line.Length ? line[i + 1].Beat : note.Beat + note.Beats, from.Pitch));
    }

    static Song Read(string name)
    {
        Problems problems = new();
        Song song = SongReader.Read(new($"Assets/Bundles/Audio/Bgm/{name}.song", Path.Combine(Folder, name + ".song")), new(problems));
        Assert.Empty(problems.All);
        return song;
    }
}
