using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Audio;

/// <summary>
/// Stores clips without loss, in about two fifths of their size. Each sample is guessed from those before it, and the small differences are written
/// in few bits. Blocks choose the guess that suits them: nothing, or the last samples continued level, straight or curved.
/// Low bits that a clip never uses take no room.
/// </summary>
static class ClipCodec
{
    const uint Mark = 0x4B434C31;
    const int HeaderBytes = 11;
    const int Block = 512;

    /// <summary>The number of guesses: nothing, or the samples before continued level, straight or curved.</summary>
    const int Orders = 4;

    /// <summary>Samples before the first one, all 0, so that there is always something to guess from.</summary>
    const int Before = Orders - 1;

    public static byte[] Write(AudioClip clip)
    {
        var bits = new BitWriter();
        bits.Write(Mark, 32);
        bits.Write((uint)clip.Channels, 8);
        bits.Write((uint)clip.Takes, 8);
        bits.Write((uint)clip.Frames, 32);
        int unused = UnusedBits(clip.Samples);
        bits.Write((uint)unused, 8);
        int[][] lanes = Split(clip, unused);
        int end = lanes[0].Length;
        for (int start = Before; start < end; start += Block)
        {
            int length = Math.Min(Block, end - start);
            foreach (int[] lane in lanes)
            {
                int order = BestOrder(lane, start, length, out long sum);
                int width = sum < length ? 0 : (int)Math.Log2((double)sum / length);
                bits.Write((uint)((order << 5) | width), 8);
                for (int i = start; i < start + length; i++) bits.WriteSmall(lane[i] - Guess(lane, i, order), width);
            }
        }

        return bits.ToArray();
    }

    public static (int Channels, int Takes, int Frames) ReadHeader(ReadOnlySpan<byte> data)
    {
        if (data.Length < HeaderBytes || BinaryPrimitives.ReadUInt32BigEndian(data) != Mark) throw new InvalidDataException("this is no clip");
        int channels = data[4];
        int takes = data[5];
        int frames = BinaryPrimitives.ReadInt32BigEndian(data[6..]);
        if (channels is not (1 or 2) || takes == 0 || frames < 0 || (long)frames * takes * channels > 8L * data.Length)
            throw new InvalidDataException("the clip is damaged");
        return (channels, takes, frames);
    }

    /// <summary>Reads the samples that follow the header.</summary>
    public static void Read(ReadOnlySpan<byte> data, Span<short> samples, int channels)
    {
        int unused = data[HeaderBytes - 1];
        var bits = new BitReader(data[HeaderBytes..]);
        var lanes = new int[channels][];
        for (int i = 0; i < channels; i++) lanes[i] = new int[Before + Block];
        for (; samples.Length > 0; samples = samples[Math.Min(samples.Length, channels * Block)..])
        {
            int length = Math.Min(Block, samples.Length / channels);
            foreach (int[] lane in lanes) ReadBlock(ref bits, lane, length);
            Join(lanes, samples[..(length * channels)], unused);
        }
    }

    /// <summary>Reads the next block of a lane, which still holds the one before.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void ReadBlock(ref BitReader bits, int[] lane, int length)
    {
        (int third, int second, int first) = (lane[^3], lane[^2], lane[^1]);
        uint kind = bits.Read(8);
        Span<int> numbers = lane.AsSpan(Before, length);
        bits.ReadSmall(numbers, (int)(kind & 31));
        (int one, int two, int three) = (kind >> 5) switch { 0 => (0, 0, 0), 1 => (1, 0, 0), 2 => (2, -1, 0), _ => (3, -3, 1) };
        for (int i = 0; i < numbers.Length; i++)
        {
            int guess = (one * first) + (two * second) + (three * third);
            (third, second, first) = (second, first, guess + numbers[i]);
            numbers[i] = first;
        }
    }

    static int Guess(int[] lane, int i, int order) => order switch
    {
        0 => 0,
        1 => lane[i - 1],
        2 => (2 * lane[i - 1]) - lane[i - 2],
        _ => (3 * (lane[i - 1] - lane[i - 2])) + lane[i - 3],
    };

    static int BestOrder(int[] lane, int start, int length, out long least)
    {
        int best = 0;
        least = long.MaxValue;
        for (int order = 0; order < Orders; order++)
        {
            long sum = 0;
            for (int i = start; i < start + length; i++) sum += Math.Abs(lane[i] - Guess(lane, i, order));
            if (sum >= least) continue;
            least = sum;
            best = order;
        }

        return best;
    }

    static int UnusedBits(short[] samples)
    {
        int used = 0;
        foreach (short sample in samples) used |= (ushort)sample;
        return used == 0 ? 0 : BitOperations.TrailingZeroCount(used);
    }

    /// <summary>Two channels are mostly alike: what they share and how they differ take less room than both.</summary>
    static int[][] Split(AudioClip clip, int unused)
    {
        int frames = clip.Frames * clip.Takes;
        var lanes = new int[clip.Channels][];
        for (int i = 0; i < lanes.Length; i++) lanes[i] = new int[frames + Before];
        for (int i = 0; i < frames; i++)
        {
            if (clip.Channels == 1)
            {
                lanes[0][i + Before] = clip.Samples[i] >> unused;
                continue;
            }

            (int left, int right) = (clip.Samples[2 * i] >> unused, clip.Samples[(2 * i) + 1] >> unused);
            lanes[0][i + Before] = (left + right) >> 1;
            lanes[1][i + Before] = left - right;
        }

        return lanes;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Join(int[][] lanes, Span<short> samples, int unused)
    {
        if (lanes.Length == 1)
        {
            for (int i = 0; i < samples.Length; i++) samples[i] = (short)(lanes[0][i + Before] << unused);
            return;
        }

        for (int i = 0; i < samples.Length / 2; i++)
        {
            // Halving the sum lost its last bit, which is the same as that of the difference.
            int difference = lanes[1][i + Before];
            int sum = (2 * lanes[0][i + Before]) + (difference & 1);
            samples[2 * i] = (short)((sum + difference) >> 1 << unused);
            samples[(2 * i) + 1] = (short)((sum - difference) >> 1 << unused);
        }
    }
}
