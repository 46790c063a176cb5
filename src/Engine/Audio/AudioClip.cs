namespace Engine.Audio;

/// <summary>
/// Sound in memory: 16-bit samples at 44.1 kHz, one or two channels (left and right take turns). It may hold several takes of the same sound, one
/// behind the other, because nobody likes to hear the very same shot ten times a second.
/// </summary>
public sealed class AudioClip : EngineObject
{
    public const int Rate = 44100;

    volatile byte[]? stored;
    volatile short[]? samples;

    /// <summary>A song whose rest is still being unpacked.</summary>
    volatile short[]? begun;
    int isUnpacking;
    int take = -1;

    public AudioClip(short[] samples, int channels, int takes = 1)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(channels, 1);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(channels, 2);
        if (samples.Length % channels != 0) throw new ArgumentException("a stereo clip needs as many right as left samples", nameof(samples));
        if (takes < 1 || samples.Length / channels % takes != 0) throw new ArgumentException("all takes of a clip are equally long", nameof(takes));
        this.samples = samples;
        Channels = channels;
        Takes = takes;
        Frames = samples.Length / channels / takes;
    }

    AudioClip(byte[] stored)
    {
        this.stored = stored;
        (Channels, Takes, Frames) = SongCodec.IsSong(stored) ? SongCodec.ReadHeader(stored) : ClipCodec.ReadHeader(stored);
    }

    public int Channels { get; }

    public int Takes { get; }

    /// <summary>Samples of one channel in one take.</summary>
    public int Frames { get; }

    /// <summary>In seconds, at pitch 1.</summary>
    public float Length => (float)Frames / Rate;

    public short[] Samples => samples ?? Unpack();

    /// <summary>The samples when they are at hand; else they will be soon. Music takes a while to unpack, and without a sound card nobody needs it.</summary>
    internal short[]? ReadySamples
    {
        get
        {
            if (samples == null && Interlocked.Exchange(ref isUnpacking, 1) == 0) Task.Run(Unpack);
            return samples ?? begun;
        }
    }

    /// <summary>Any take but the last one: in a fixed order they would be a tune.</summary>
    /// <returns>The frame at which it starts.</returns>
    internal int NextTake() => Frames * (take = (take + 1 + Dice.Looks.Int(0, Takes - 1)) % Takes);

    /// <summary>The clip as it is stored in the package.</summary>
    public byte[] Write() => ClipCodec.Write(this);

    /// <summary>Music as it is stored: much smaller, and to the ear the same.</summary>
    public byte[] WriteSong() => SongCodec.Write(this);

    /// <summary>
    /// A clip that <see cref="Write"/> or <see cref="WriteSong"/> wrote. Throws <see cref="InvalidDataException"/> when it is something else.
    /// </summary>
    public static AudioClip Read(byte[] stored) => new(stored);

    short[] Unpack()
    {
        byte[]? from = stored;
        if (from == null) return samples!;
        short[] unpacked = new short[Frames * Takes * Channels];
        try
        {
            if (SongCodec.IsSong(from)) SongCodec.Read(from, unpacked, Channels, () => begun = unpacked);
            else ClipCodec.Read(from, unpacked, Channels);
        }
        catch (InvalidDataException exception) { Log.Exception(exception, this); }
        samples = unpacked;
        stored = null;
        begun = null;
        return unpacked;
    }
}
