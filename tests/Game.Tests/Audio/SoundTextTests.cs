/*
 * Checks how sound and song texts are read and rendered, from the mistakes reported to the pitch
 * and timing of the result. Each test writes short texts into its own temporary folder, next to an
 * instrument that the constructor puts there. Render goes all the way to a clip, whose samples are
 * then searched for onsets or a period. Read stops at the song's notes, which Describe turns into
 * text to compare. Both collect mistakes in the same list, so a test sees everything reported
 * since it began.
 */
using ContentBuilder;
using ContentBuilder.Audio;
using Engine.Audio;

namespace Game.Tests.Audio;

public sealed class SoundTextTests : IDisposable
{
    const string Song = "tempo 120\ntrack a tick\ntrack b tick\n  from C3\nsection s\n  chords Am7 | F\n";

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    readonly Problems problems = new();

    /// <summary>
    /// The tracks of Song name this instrument, so it must exist before any song is rendered. Its
    /// sound is very short, which leaves silence between the notes for Onsets to find.
    /// </summary>
    public SoundTextTests()
    {
        Directory.CreateDirectory(Path.Combine(folder.FullName, "Instrument"));
        File.WriteAllText(Path.Combine(folder.FullName, "Instrument/tick.sound"), "layer\n  env 0.0001 0.02");
    }

    public void Dispose() => folder.Delete(true);

    [Theory]
    [InlineData("x.sound", "layer\n  wave sign", "(2): 'sign' is no wave; there are sine, ")]
    [InlineData("x.sound", "# nothing", "(1): there is no 'layer'")]
    [InlineData("x.sound", "layer\n  pitch 440 220", "(2): '220' is not a point like 0.2:440")]
    [InlineData("x.sound", "layer\n  pitch H4", "(2): 'H4' is not a note")]
    [InlineData("x.sound", "layer\n  env 0.1 0", "(2): 0 is not between 0.001 and 60")]
    [InlineData("x.sound", "layer\n  env 0.1", "(2): 'env' needs 2 values")]
    [InlineData("x.sound", "layer\n  drive much", "(2): 'much' is not a number")]
    [InlineData("x.sound", "layer\n  volum 1", "(2): unknown word 'volum'")]
    [InlineData("x.sound", "level -20 -30\nlayer", "(1): 'level' takes one value, not 2")]
    [InlineData("x.sound", "layer\n  volume 0", "(1): nothing is to be heard")]
    [InlineData("x.song", "track a tuba", "(1): there is no instrument 'tuba'")]
    [InlineData("x.song", Song + "  a 1/8 | x . . x |\nplay s", "(7): the bar 'x . . x' has 4 steps of 1/8 instead of 8")]
    [InlineData("x.song", Song + "  c 1/4 | x . . x |\nplay s", "(7): there is no track 'c'")]
    [InlineData("x.song", Song + "  chords Am7 | Hm |\nplay s", "(7): 'Hm' is no chord")]
    [InlineData("x.song", Song, "(1): there is no 'play'")]
    [InlineData("x.song", Song + "play s t", "(7): there is no section 't' above")]
    public void A_mistake_is_reported_with_its_line(string name, string text, string mistake)
    {
        Assert.Null(Render(name, text));
        Assert.StartsWith($"Assets/Test/{name}{mistake}", problems.All[0].ToString());
    }

    [Fact]
    public void All_mistakes_are_reported_at_once()
    {
        Render("x.sound", "louder 3\nlayer\n  wave sine\n  pitch\n  at -1");
        Assert.Equal([1, 4, 5], problems.All.Select(problem => problem.Line));
    }

    [Fact]
    public void Notes_fall_on_their_beats()
    {
        AudioClip clip = Render("x.song", "ends\n" + Song + "  a 1/4 | x . x x | . . . x |\nplay s")!;
        // Crosses on beats 0, 2 and 3 fall at 0, 1 and 1.5 seconds; the one on the last beat of
        // the second bar at 2 + 1.5 = 3.5.
        Assert.Equal([0, 1, 1.5, 3.5], Onsets(clip), (a, b) => Math.Abs(a - b) < 0.001);
    }

    [Fact]
    public void Swing_delays_every_second_step_only()
    {
        AudioClip clip = Render("x.song", "ends\nswing 1/8 0.7\n" + Song + "  a 1/8 | x x x x . . . . | . . . . . . . . |\nplay s")!;
        // Two eighths last 0.5 seconds together. The second one begins after 0.7 of that, at 0.35
        // instead of 0.25, while the next pair still starts at 0.5.
        Assert.Equal([0, 0.35, 0.5, 0.85], Onsets(clip), (a, b) => Math.Abs(a - b) < 0.001);
    }

    /// <summary>
    /// Numbers count chord tones upwards from the track's C3. Over Am7 these are A3, C4, E4, G4 and
    /// A4, so 4 is G4 and 5 is A4; over F the count starts again at F3.
    /// </summary>
    [Theory]
    [InlineData("1/4 | 1 2 4 5 | 1 . . . |", "A3 C4 G4 A4 F3")]               // counted in the chord of the bar
    [InlineData("1/1 | * |", "C3+E3+G3+A3 C3+F3+A3")]                        // the whole chord, close together; a short row repeats
    [InlineData("1/2 | D4+F#4! - | Bb2? . |", "D4+F#4 Bb2")]
    [InlineData("1/2 | D4 ~E4 | - . |", "D4~E4")]
    public void Steps_become_notes(string row, string expected)
    {
        Song song = Read(Song + $"  b {row}\nplay s");
        // Track b is the second one. Only pitches are compared, so a held step shows by adding no
        // note, and lengths are not checked here.
        Assert.Equal(expected, string.Join(' ', song.Tracks[1].Notes.Select(Describe)));
    }

    [Fact]
    public void A_section_like_another_changes_only_what_it_names()
    {
        Song song = Read(Song + "  a 1/1 | C4 |\n  b 1/1 | D4 |\nsection t like s\n  b 1/1 | E4 |\nsection u like t\n  a rests\nplay s t u");
        // Three sections of two bars. A row of one bar repeats, so each section that plays a track
        // has two notes of it: a rests in u, and b keeps in u the E4 that t gave it.
        Assert.Equal(6, song.Bars);
        Assert.Equal("C4 C4 C4 C4", string.Join(' ', song.Tracks[0].Notes.Select(Describe)));
        Assert.Equal("D4 D4 E4 E4 E4 E4", string.Join(' ', song.Tracks[1].Notes.Select(Describe)));
    }

    [Fact]
    public void The_same_text_gives_the_same_clip()
    {
        const string text = "reverb 0.2 0.5\nlayer\n  wave noise\n  lowpass 3000 0.2:200\nlayer\n  wave string\nlayer\n  wave saw\n  copies 3 10";
        // The names differ on purpose: noise, too, has to come out the same sample by sample,
        // whatever the file is called.
        Assert.Equal(Render("x.sound", text)!.Samples, Render("y.sound", text)!.Samples);
    }

    [Theory]
    [InlineData("sine", 440)]
    [InlineData("saw", 330)]
    [InlineData("string", 196)]
    public void A_wave_has_the_pitch_that_was_asked_for(string wave, double hertz)
    {
        short[] samples = Render("x.sound", $"layer\n  wave {wave}\n  pitch {hertz}\n  env 0.01 4")!.Samples;
        double period = Engine.Audio.AudioClip.Rate / hertz;
        // The search stays between 0.7 and 1.4 periods, because a wave matches itself just as well
        // after two. Only whole periods are tried, so the result may be half a sample off, and 0.6
        // allows for that. The first 8000 samples are skipped to leave out the start of the sound.
        Assert.Equal(period, BestPeriod(samples.AsSpan(8000, 6000), (int)(period * 0.7), (int)(period * 1.4)), 0.6);
    }

    [Fact]
    public void Loudness_is_that_of_the_broadcasters()
    {
        // An amplitude of 0.0708 is 20 * log10(0.0708) = -23 decibels, and a sine of 997 Hz at
        // that peak in both channels has to measure -23.
        float[] tone = [.. Enumerable.Range(0, 5 * AudioClip.Rate).Select(i => 0.0708f * MathF.Sin(2 * MathF.PI * 997 * i / AudioClip.Rate))];
        Assert.Equal(-23, Loudness.Measure(tone, tone), 0.1);
    }

    AudioClip? Render(string name, string text) => SoundFiles.Render(Write(name, text), problems);

    /// <summary>
    /// For texts without mistakes: anything reported fails the test here, before its notes are
    /// looked at.
    /// </summary>
    Song Read(string text)
    {
        Song song = SongReader.Read(Write("x.song", text), new(problems));
        Assert.Empty(problems.All);
        return song;
    }

    /// <summary>
    /// The source gets the path that mistakes are reported with and the real one to read from.
    /// Creating a folder that exists does nothing, so a test may write several files.
    /// </summary>
    SourceFile Write(string name, string text)
    {
        string file = Path.Combine(Directory.CreateDirectory(Path.Combine(folder.FullName, "Test")).FullName, name);
        File.WriteAllText(file, text);
        return new("Assets/Test/" + name, file);
    }

    /// <summary>
    /// Pitches that sound together are joined by a plus, and each glide follows with a tilde, as in
    /// "D4~E4".
    /// </summary>
    static string Describe(SongNote note) => string.Join('+', note.Pitches.Select(Name)) + string.Concat(note.Glides.Select(glide => "~" + Name(glide.Pitch)));

    /// <summary>
    /// Two characters for each of the twelve names, padded with a space. Pitch 57 is 9 above a C,
    /// so it takes the two at 18, "A", and 57 / 12 - 1 = 3 makes it A3.
    /// </summary>
    static string Name(int pitch) => "C C#D D#E F F#G G#A BbB ".Substring(pitch % 12 * 2, 2).Trim() + ((pitch / 12) - 1);

    /// <summary>The seconds at which it becomes loud after a silence.</summary>
    static List<double> Onsets(AudioClip clip)
    {
        List<double> onsets = [];
        // Starts as a full second of silence, so a note on the very first frame counts as an
        // onset.
        int silent = AudioClip.Rate;
        for (int i = 0; i < clip.Frames; i++)
        {
            bool isLoud = Math.Abs((int)clip.Samples[i * clip.Channels]) > 400;
            // More than a 50th of a second must have been quiet, since a sounding wave also dips
            // below the threshold each time it crosses zero.
            if (isLoud && silent > AudioClip.Rate / 50) onsets.Add((double)i / AudioClip.Rate);
            silent = isLoud ? 0 : silent + 1;
        }
        return onsets;
    }

    /// <summary>
    /// Multiplies the samples with themselves shifted by each period and keeps the shift with the
    /// largest sum; of equal ones the shortest wins. There must be more samples than the longest
    /// period, or nothing is summed and the shortest is returned.
    /// </summary>
    static int BestPeriod(ReadOnlySpan<short> samples, int from, int to)
    {
        (int best, double most) = (0, double.MinValue);
        for (int period = from; period <= to; period++)
        {
            double alike = 0;
            // The end depends on the longest period and not on the current one, so every sum has
            // equally many terms and they can be compared.
            for (int i = 0; i + to < samples.Length; i++) alike += samples[i] * (double)samples[i + period];
            if (alike > most) (best, most) = (period, alike);
        }
        return best;
    }
}
