namespace Engine.Audio;

/// <summary>Sound in memory: 16-bit samples at 44.1 kHz, one or two channels (left and right take turns).</summary>
public sealed class AudioClip : EngineObject
{
    public const int Rate = 44100;

    public AudioClip(short[] samples, int channels)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(channels, 1);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(channels, 2);
        if (samples.Length % channels != 0) throw new ArgumentException("a stereo clip needs as many right as left samples", nameof(samples));
        Samples = samples;
        Channels = channels;
    }

    public short[] Samples { get; }
    public int Channels { get; }

    /// <summary>Samples of one channel.</summary>
    public int Frames => Samples.Length / Channels;

    /// <summary>In seconds, at pitch 1.</summary>
    public float Length => (float)Frames / Rate;

    /// <summary>The clip as it is stored in the package.</summary>
    public byte[] Write() => ClipCodec.Write(this);

    /// <summary>Reads what <see cref="Write"/> wrote. Throws <see cref="InvalidDataException"/> on anything else.</summary>
    public static AudioClip Read(ReadOnlySpan<byte> data) => ClipCodec.Read(data);
}
