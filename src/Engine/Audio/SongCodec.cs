using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Engine.Audio;

/// <summary>
/// Stores music as Opus, in a tenth of its size. A song may be played in a circle, so its end is told again before the start and the start again after
/// the end: there the sound goes on without a seam.
/// </summary>
static class SongCodec
{
    const uint Mark = 0x4B534E47;
    const int HeaderBytes = 11;

    /// <summary>The samples in a packet: 20 ms at the rate that Opus is told, a little more at ours, which is lower.</summary>
    const int Packet = 960;

    /// <summary>The rate that Opus is told.</summary>
    const int OpusRate = 48000;
    const int BitRate = 112000, LongestPacket = 4000;

    /// <summary>Packets that only lead to the first sample.</summary>
    const int Lead = 4;

    /// <summary>Packets after which the song can begin to be heard.</summary>
    const int Head = 50;

    /// <summary>A machine may have an Opus of its own; ours is the same everywhere.</summary>
    static SongCodec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public static byte[] Write(AudioClip clip)
    {
        IOpusEncoder encoder = OpusCodecFactory.CreateEncoder(OpusRate, clip.Channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.Complexity) = (BitRate, 10);
        int skip = (Lead * Packet) + encoder.Lookahead;
        using MemoryStream stored = new();
        Span<byte> header = stackalloc byte[HeaderBytes];
        BinaryPrimitives.WriteUInt32BigEndian(header, Mark);
        header[4] = (byte)clip.Channels;
        BinaryPrimitives.WriteInt32BigEndian(header[5..], clip.Frames);
        BinaryPrimitives.WriteUInt16BigEndian(header[9..], (ushort)skip);
        stored.Write(header);
        short[] piece = new short[Packet * clip.Channels];
        byte[] packet = new byte[LongestPacket];
        for (int start = -Lead * Packet; start < clip.Frames + skip + Packet; start += Packet)
        {
            for (int i = 0; i < piece.Length; i++)
            {
                int frame = (((start + (i / clip.Channels)) % clip.Frames) + clip.Frames) % clip.Frames;
                piece[i] = clip.Samples[(frame * clip.Channels) + (i % clip.Channels)];
            }

            int length = encoder.Encode(piece, Packet, packet, packet.Length);
            stored.WriteByte((byte)(length >> 8));
            stored.WriteByte((byte)length);
            stored.Write(packet, 0, length);
        }

        return stored.ToArray();
    }

    public static bool IsSong(ReadOnlySpan<byte> data) => data.Length > HeaderBytes && BinaryPrimitives.ReadUInt32BigEndian(data) == Mark;

    public static (int Channels, int Takes, int Frames) ReadHeader(ReadOnlySpan<byte> data)
    {
        int channels = data[4], frames = BinaryPrimitives.ReadInt32BigEndian(data[5..]);
        // A packet has a length and at least one byte.
        if (channels is not (1 or 2) || frames <= 0 || frames / Packet * 3L > data.Length) throw new InvalidDataException("the song is damaged");
        return (channels, 1, frames);
    }

    /// <param name="begin">Called when enough is there to begin with; the rest comes much faster than it is played.</param>
    public static void Read(ReadOnlySpan<byte> data, short[] samples, int channels, Action begin)
    {
        IOpusDecoder decoder = OpusCodecFactory.CreateDecoder(OpusRate, channels);
        int at = -BinaryPrimitives.ReadUInt16BigEndian(data[9..]) * channels;
        short[] piece = new short[Packet * channels];
        data = data[HeaderBytes..];
        for (int number = 0; data.Length > 2; number++)
        {
            int length = BinaryPrimitives.ReadUInt16BigEndian(data);
            if (length == 0 || length > data.Length - 2) throw new InvalidDataException("the song ends too early");
            try { decoder.Decode(data.Slice(2, length), piece, Packet); }
            catch (OpusException exception) { throw new InvalidDataException("the song is damaged", exception); }
            data = data[(2 + length)..];
            for (int i = 0; i < piece.Length; i++, at++)
            {
                if (at >= 0 && at < samples.Length) samples[at] = piece[i];
                else if (at >= samples.Length) Blend(samples, at - samples.Length, piece[i], channels);
            }

            if (number == Head) begin();
        }
    }

    /// <summary>What comes after the end leads over into the start.</summary>
    static void Blend(short[] samples, int at, short after, int channels)
    {
        int length = Math.Min(Packet * channels, samples.Length);
        if (at < length) samples[at] = (short)(after + ((samples[at] - after) * (long)at / length));
    }
}
