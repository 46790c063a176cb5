/*
 * Measures the game's own sounds and music, so that a bad clip fails a test. The fixture renders
 * the whole audio folder once and shares the clips, by name, and their stored size with all tests
 * here. Lane takes single channels out of a clip as floats, on which loudness, peaks, ends, treble
 * and likeness are judged. One test instead plays clips through the mixer and measures the sum.
 * The limits differ by the first folder in a clip's name and by whether its source text makes it
 * loop.
 */
using Boot;
using ContentBuilder;
using ContentBuilder.Audio;
using Engine.Audio;

namespace Game.Tests.Audio;

/// <summary>Nobody listens to every clip after every change, so their numbers are checked.</summary>
[Trait("Long", "")]
public class OurClipsTests(OurClipsTests.Stored stored) : IClassFixture<OurClipsTests.Stored>
{
    static readonly string Folder = Path.Combine(TablePackage.Assets, "Bundles/Audio");

    /// <summary>Music takes long to render; the build has kept it as it ships.</summary>
    public sealed class Stored
    {
        /// <summary>
        /// Keys are paths below the audio folder with forward slashes and no extension, such as
        /// "Sound/walk4". The tests choose clips by how these begin.
        /// </summary>
        internal Dictionary<string, AudioClip> Clips { get; } = [];
        internal int Size { get; }

        public Stored()
        {
            Problems problems = new();
            WorkCache cache = new(Path.Combine(Settings.Load().Content, "cache"));
            // The pattern finds both .song and .sound. Rendering runs in parallel, but the loop's
            // body runs on one thread, so the dictionary and the sum need no lock.
            foreach ((SourceFile file, byte[] stored, AudioClip clip) in Directory.EnumerateFiles(Folder, "*.so*", SearchOption.AllDirectories).AsParallel().Select(path =>
            {
                SourceFile file = new(path.Replace('\\', '/'), path);
                byte[] stored = SoundFiles.Render(file, problems, cache)!;
                // Music is read back from the stored bytes; other sounds are rendered a second
                // time, straight to a clip.
                return (file, stored, file.Path.Contains("/Bgm/") ? AudioClip.Read(stored) : SoundFiles.Render(file, problems)!);
            }))
            {
                Clips[Path.ChangeExtension(Path.GetRelativePath(Folder, file.File), null).Replace('\\', '/')] = clip;
                Size += stored.Length;
            }
            // This has to follow the loop, since the query renders nothing until it is enumerated.
            Assert.Empty(problems.All);
        }
    }

    Dictionary<string, AudioClip> Clips => stored.Clips;

    [Fact]
    public void Every_clip_is_clean()
    {
        List<string> faults = [];
        foreach ((string name, AudioClip clip) in Clips)
        {
            // Faults are gathered rather than asserted one by one, so a single run names every bad
            // clip with the value measured.
            void Expect(bool fine, string what, double value)
            {
                if (!fine) faults.Add($"{name}: {what} ({value:0.####})");
            }

            // One lane for each channel of each take: two takes in stereo give four. Loudness is
            // measured on the first take only, the other checks run on all lanes.
            float[][] channels = [.. Enumerable.Range(0, clip.Channels * clip.Takes).Select(lane => Lane(clip, lane))];
            bool isMusic = name.StartsWith("Bgm/");
            double loudness = Loudness.Measure(channels[..clip.Channels]);
            Expect(isMusic ? clip.Length is > 90 and < 240 : clip.Length is > 0.04f and < 8, "too short or too long", clip.Length);
            Expect(isMusic ? loudness is > -28 and < -21 : loudness is > -40 and < -18, "too quiet or too loud", loudness);
            foreach (float[] samples in channels)
            {
                float peak = samples.Max(MathF.Abs);
                Expect(peak < 0.9f, "the peaks are squashed", peak);
                Expect(MathF.Abs(samples.Average()) < 0.001f, "is off the middle", samples.Average());
                if (Loops(name))
                {
                    // A loop's seam may jump at most half as far as the steepest step between two
                    // neighbouring samples. If that is 0.1, the seam may differ by 0.05, which is
                    // lost among the clip's own movement.
                    float steepest = 0;
                    for (int i = 1; i < samples.Length; i++) steepest = MathF.Max(steepest, MathF.Abs(samples[i] - samples[i - 1]));
                    Expect(MathF.Abs(samples[0] - samples[^1]) <= steepest / 2, "jumps where the end meets the start", samples[0] - samples[^1]);
                }
                else
                {
                    Expect(MathF.Abs(samples[0]) < 0.02f, "clicks at its start", samples[0]);
                    // The index of the first sample above a hundredth of the peak. It has to come
                    // within a 50th of a second, except for instruments.
                    int silent = Array.FindIndex(samples, sample => MathF.Abs(sample) > peak / 100);
                    Expect(silent < AudioClip.Rate / 50 || name.StartsWith("Instrument/"), "starts late", silent);
                    Expect(samples[^50..].Max(MathF.Abs) < 0.002f, "is cut off at its end", samples[^50..].Max(MathF.Abs));
                }
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Music_breathes_and_its_treble_does_not_tire()
    {
        foreach ((string name, AudioClip clip) in Clips.Where(clip => clip.Key.StartsWith("Bgm/")))
        {
            float[] samples = Lane(clip, 0);
            // Pieces of eight seconds. The last is left out because it is usually shorter and may
            // hold only the fading end.
            double[] parts = [.. samples.Chunk(8 * AudioClip.Rate).SkipLast(1).Select(part => Loudness.Measure(part))];
            Assert.True(parts.Max() - parts.Min() > 3, $"{name}: loud and soft parts are all alike");
            // The filter remembers earlier samples, so each clip needs a new one and the samples
            // must pass in order. What comes through is set against the whole energy, of which it
            // may be 4 percent.
            Biquad treble = Biquad.Highpass(5000, 0.7);
            double high = samples.Sum(sample => Math.Pow(treble.Next(sample), 2)) / samples.Sum(sample => (double)sample * sample);
            Assert.True(high < 0.04, $"{name}: {high:P1} of it is treble");
        }
    }

    [Fact]
    public void No_two_clips_sound_alike()
    {
        // The hero's two boots may.
        var prints = Clips.Where(clip => clip.Key.StartsWith("Sound/") && clip.Key != "Sound/walk4").AsParallel().AsOrdered()
            .Select(clip => (clip.Key, Print: new Fingerprint(Lane(clip.Value, 0)))).ToArray();
        // Comparing the names takes each pair once and no clip with itself. The prints are already
        // in an array, so only the cheap comparison is repeated when the query runs again for the
        // message.
        var alike = from one in prints
                    from other in prints
                    where string.CompareOrdinal(one.Key, other.Key) < 0 && one.Print.Likeness(other.Print) > 0.93
                    select $"{one.Key} and {other.Key}: {one.Print.Likeness(other.Print):0.000}";
        Assert.True(!alike.Any(), string.Join("\n", alike));
    }

    /// <summary>
    /// In bytes as stored. The lower bound fails if no clips were found at all.
    /// </summary>
    [Fact]
    public void All_clips_together_stay_small() => Assert.InRange(stored.Size, 1, 16_000_000);

    [Fact]
    public void Twenty_guns_over_the_music_do_not_hurt()
    {
        Mixer mixer = new();
        new Voice(mixer).Play(Clips["Bgm/battle1"]);
        Voice[] guns = [.. Enumerable.Range(0, 20).Select(_ => new Voice(mixer))];
        // Left and right samples alternate, so a block holds Limiter.Chunk of each, and the loop
        // below takes every second one for the left.
        short[] block = new short[2 * Limiter.Chunk];
        List<float> left = [];
        // A gun fires every 69 chunks, and each is 7 chunks ahead of the one before it. As 7 and
        // 69 share no factor, no two of the twenty start in the same chunk.
        for (int chunk = 0; chunk < 3000; chunk++)
        {
            // Each gun fires ten times a second, never quite together with the others.
            for (int gun = 0; gun < guns.Length; gun++)
                if ((chunk + (gun * 7)) % 69 == 0) guns[gun].Play(Clips["Sound/atk_100"]);
            mixer.Mix(block);
            for (int i = 0; i < block.Length; i += 2) left.Add(block[i] / (float)short.MaxValue);
        }

        // The lower bound makes sure that something was played, the upper one that the sum stays
        // short of full scale.
        Assert.InRange(left.Max(MathF.Abs), 0.1f, 0.97f);
        Assert.InRange(Loudness.Measure([.. left]), -20, -13);
    }

    /// <summary>
    /// Songs loop unless a line says just "ends"; sounds loop only with a line that starts with
    /// "loop ". The name must belong to one of the two files, or reading throws.
    /// </summary>
    static bool Loops(string name)
    {
        string file = Path.Combine(Folder, name);
        if (File.Exists(file + ".song")) return !File.ReadLines(file + ".song").Contains("ends");
        return File.ReadLines(file + ".sound").Any(line => line.StartsWith("loop "));
    }

    /// <summary>One channel of one take: first all channels of the first take, then those of the next.</summary>
    static float[] Lane(AudioClip clip, int lane)
    {
        (int take, int channel) = Math.DivRem(lane, clip.Channels);
        // Samples lie take after take, with the channels of a frame side by side. In stereo with
        // 100 frames, lane 3 is take 1, channel 1, and its first sample is at (100 + 0) * 2 + 1 =
        // 201.
        float[] samples = new float[clip.Frames];
        for (int i = 0; i < samples.Length; i++) samples[i] = clip.Samples[(((take * clip.Frames) + i) * clip.Channels) + channel] / (float)short.MaxValue;
        return samples;
    }
}
