/*
 * Turns the mixer's output into a 16-bit stereo sound file while the game runs, and gathers
 * figures on loudness. Each call of Listen pulls as many whole chunks as the passed time is worth,
 * notes their peak, limits them and writes them. Beside that, a mono copy of the mix and of the
 * music alone fills one block, which is compared when full if the gun has just fired. Dispose
 * completes the file's header and prints the summary.
 */
using ContentBuilder.Audio;
using Engine;
using Engine.Audio;
using FrameWork;

namespace Playthrough;

/// <summary>Writes what one would hear into a ".wav" file, and tells how the fight stands against its music.</summary>
sealed class Recorder : IDisposable
{
    const int HeaderBytes = 44, Channels = 2, BytesInFrame = Channels * sizeof(short);

    /// <summary>Chunks in 0.4 s: the shortest piece of which the ear tells the loudness.</summary>
    const int Block = (int)(0.4 * AudioClip.Rate) / Limiter.Chunk;

    readonly BinaryWriter file;
    readonly Limiter limiter = new();
    readonly float[] chunk = new float[Channels * Limiter.Chunk];
    /// <summary>
    /// Mono, one block long, and filled at the same offsets, so that one can be subtracted from the
    /// other sample by sample.
    /// </summary>
    readonly float[] both = new float[Block * Limiter.Chunk], music = new float[Block * Limiter.Chunk];
    readonly List<double> lead = [];
    double due, lastShot = double.MinValue;
    int chunks, lost, hot;
    float peak;

    public Recorder(string path)
    {
        file = new(File.Create(path));
        // Holds the place of the header, whose sizes are known only in Dispose.
        file.Write(new byte[HeaderBytes]);
        Hearing.HasCard = Hearing.Mixer.Waits = true;
        MessageCenter.Register(MessageConst.PlayerFireMachineBullet, _ => lastShot = Time.Elapsed);
        Log.Written += (_, text) => lost += text.Contains("sources limit reached") ? 1 : 0;
    }

    /// <summary>Hears the frame that has just passed.</summary>
    public void Listen(float seconds)
    {
        // What is less than a chunk stays in due for the next call: time worth 2.5 chunks gives
        // two now and leaves half a one.
        for (due += seconds * AudioClip.Rate; due >= Limiter.Chunk; due -= Limiter.Chunk)
        {
            int at = chunks++ % Block * Limiter.Chunk;
            HearMusic(at);
            Hearing.Mixer.Sum(chunk);
            float loudest = 0;
            for (int i = 0; i < Limiter.Chunk; i++)
            {
                both[at + i] = (chunk[2 * i] + chunk[2 * i + 1]) / 2;
                loudest = MathF.Max(loudest, MathF.Max(MathF.Abs(chunk[2 * i]), MathF.Abs(chunk[2 * i + 1])));
            }
            peak = MathF.Max(peak, loudest);
            if (loudest > 1) hot++;
            limiter.Process(chunk);
            foreach (float sample in chunk) file.Write((short)(sample * short.MaxValue));
            // The count has already gone up, so a remainder of zero means that the block's last
            // chunk is in.
            if (chunks % Block == 0 && Time.Elapsed - lastShot < 0.3) Compare();
        }
    }

    public void Dispose()
    {
        Hearing.HasCard = Hearing.Mixer.Waits = false;
        int bytes = (int)file.BaseStream.Length - HeaderBytes;
        file.Seek(0, SeekOrigin.Begin);
        file.Write("RIFF"u8);
        // The RIFF size leaves out its own tag and itself, eight bytes: 1000 bytes of samples give
        // 1036.
        file.Write(bytes + HeaderBytes - 8);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)Channels);
        file.Write(AudioClip.Rate);
        file.Write(AudioClip.Rate * BytesInFrame);
        file.Write((short)BytesInFrame);
        file.Write((short)(8 * sizeof(short)));
        file.Write("data"u8);
        file.Write(bytes);
        file.Dispose();
        lead.Sort();
        string fight = lead.Count == 0 ? "no shot"
            : $"while the gun fires, all else is {lead[lead.Count / 2]:0.0} dB above the music, and {lead[lead.Count / 10]:0.0} dB in its softest tenth";
        Console.Error.WriteLine($"sound: {fight}; peak before the limiter {peak:0.00}, {hot} chunks over full scale; {lost} sounds lost");
    }

    /// <summary>What the music gives to the next chunk.</summary>
    void HearMusic(int at)
    {
        // Clears the last block's samples, so that silence counts as zero when the method returns
        // early.
        Array.Clear(music, at, Limiter.Chunk);
        if (AudioMgr.Instance is not { } manager || manager.Get<AudioSource>() is not { IsPlaying: true, Mute: false, Clip: { } clip } source) return;
        int from = (int)MathF.Round(source.Time * AudioClip.Rate);
        for (int i = 0; i < Limiter.Chunk; i++)
        {
            // Wraps at the clip's end: with 100 stereo frames, frame 101 becomes 1, at index 2. In
            // a mono clip both samples below are the same one.
            int frame = (from + i) % clip.Frames * clip.Channels;
            music[at + i] = source.Volume * (clip.Samples[frame] + clip.Samples[frame + clip.Channels - 1]) / 2 / short.MaxValue;
        }
    }

    void Compare()
    {
        float[] rest = new float[both.Length];
        for (int i = 0; i < rest.Length; i++) rest[i] = both[i] - music[i];
        double difference = Loudness.Measure(rest) - Loudness.Measure(music);
        // An infinite or undefined difference would distort the sorted list.
        if (double.IsFinite(difference)) lead.Add(difference);
    }
}
