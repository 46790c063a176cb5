/*
 * Checks that audio clips survive being stored and read, that damaged ones are dealt with, and
 * that takes change from one play to the next. Write keeps every sample exactly, while WriteSong
 * gives up some accuracy for much less room. AudioClip.Read takes the bytes of both. Samples of a
 * stereo clip alternate between the channels, so a frame is one sample of each.
 */
using Engine.Audio;

namespace Engine.Tests.Audio;

public class AudioClipTests
{
    public static TheoryData<string, short[], int> Clips
    {
        get
        {
            // A fixed seed, so the noise is the same in each run.
            var random = new Random(5);
            short[] noise = [.. Enumerable.Range(0, 3000).Select(_ => (short)random.Next(short.MinValue, short.MaxValue + 1))];
            short[] tone = [.. Enumerable.Range(0, 3000).Select(i => (short)(20000 * Math.Sin(i * 0.03)))];
            // The largest value at 700 and the smallest at 701 follow each other directly, the
            // widest step that 16 bits allow.
            short[] jumps = [.. Enumerable.Range(0, 3000).Select(i => i % 700 == 0 ? short.MaxValue : i % 701 == 0 ? short.MinValue : (short)0)];
            return new()
            {
                { "fourteen bits", [.. tone.Select(sample => (short)(sample & ~3))], 2 },
                { "nothing", [], 1 }, { "one sample", [-5], 1 }, { "silence", new short[2000], 2 }, { "a tone", tone, 1 }, { "a stereo tone", tone, 2 },
                { "the loudest noise", noise, 1 }, { "the loudest stereo noise", noise, 2 }, { "rare jumps", jumps, 1 }, { "rare stereo jumps", jumps, 2 },
            };
        }
    }

    [Theory, MemberData(nameof(Clips))]
    public void A_stored_clip_comes_back_as_it_was(string what, short[] samples, int channels)
    {
        AudioClip back = AudioClip.Read(new AudioClip(samples, channels).Write());
        Assert.Equal(channels, back.Channels);
        Assert.True(samples.AsSpan().SequenceEqual(back.Samples), what);
    }

    [Theory, InlineData(1), InlineData(2)]
    public void A_song_takes_a_tenth_of_the_room_and_goes_round_without_a_seam(int channels)
    {
        // Dividing by channels gives both sides of a frame the same value. The two tones repeat
        // together every 200 frames, and the length is a multiple of that, so the song's end fits
        // its beginning.
        short[] song = [.. Enumerable.Range(0, 200_000)
            .Select(i => (short)(9000 * Math.Sin(i / channels * 0.05 * Math.PI) + 3000 * Math.Sin(i / channels * 0.13 * Math.PI)))];
        byte[] stored = new AudioClip(song, channels).WriteSong();
        AudioClip back = AudioClip.Read(stored);
        Assert.Equal((channels, song.Length / channels), (back.Channels, back.Frames));
        // The samples fill 400,000 bytes. Stereo may take 40,000 of them, and mono, which has no
        // second side to save on, 80,000.
        Assert.InRange(stored.Length, 1, song.Length * 2 / (channels == 2 ? 10 : 5));
        double missed = song.Zip(back.Samples, static (was, now) => Math.Pow(was - now, 2)).Average();
        double sound = song.Average(static sample => (double)sample * sample);
        // The mean square of the error must stay below a hundredth of that of the song.
        Assert.True(missed < sound / 100, $"{missed / sound:P1} of it is noise");
        // Compared with the bend that the song has there anyway, so only what storing adds counts.
        Assert.InRange(Bend(back.Samples) - Bend(song), -15, 15);
        Assert.Throws<InvalidDataException>(() => AudioClip.Read(stored[..200]));

        // How far the last sample lies off the line between its neighbours, when the song begins again.
        int Bend(short[] samples) => samples[^(2 * channels)] - (2 * samples[^channels]) + samples[0];
    }

    [Fact]
    public void Takes_are_stored_and_none_is_heard_twice_in_a_row()
    {
        // The last argument splits the 1000 samples into two takes of 500, told apart by their
        // loudness.
        AudioClip clip = AudioClip.Read(new AudioClip([.. Enumerable.Repeat((short)3000, 500), .. Enumerable.Repeat((short)9000, 500)], 1, 2).Write());
        Assert.Equal((2, 500), (clip.Takes, clip.Frames));
        short[] samples = clip.Samples;
        Mixer mixer = new();
        // Should a block be shorter than a take, the loud second one could still sound in the
        // third round and hide its peak.
        short[] block = new short[40 * Limiter.Chunk];
        List<int> heard = [];
        for (int i = 0; i < 3; i++)
        {
            new Voice(mixer).Play(clip);
            mixer.Mix(block);
            heard.Add(block.Max());
        }
        Assert.Equal(1000, samples.Length);
        // Rounded to thousands, as the mixer need not keep a peak exactly. With two takes, no
        // repeat means that they alternate.
        Assert.Equal([3000, 9000, 3000], heard.Select(peak => (int)Math.Round(peak / 1000.0) * 1000));
    }

    [Fact]
    public void A_damaged_clip_is_refused_or_silent_but_never_breaks_the_reader()
    {
        using HeadlessHost host = new();
        byte[] whole = new AudioClip([.. Enumerable.Range(0, 5000).Select(i => (short)(9000 * Math.Sin(i * 0.05)))], 1).Write();
        Assert.Throws<InvalidDataException>(() => AudioClip.Read([]));
        Assert.Throws<InvalidDataException>(() => AudioClip.Read(whole[1..]));
        var random = new Random(3);
        for (int i = 0; i < 300; i++)
        {
            byte[] damaged = whole[..random.Next(whole.Length / 2, whole.Length)];
            // The first ten bytes are spared. With them whole, a clip that is cut short and
            // altered must still give all 5000 samples, whatever they sound like.
            for (int hits = 0; hits < 5; hits++) damaged[random.Next(10, damaged.Length)] = (byte)random.Next(256);
            Assert.Equal(5000, AudioClip.Read(damaged).Samples.Length);
        }
    }
}
