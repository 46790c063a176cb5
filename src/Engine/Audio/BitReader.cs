using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Audio;

/// <summary>Reads what <see cref="BitWriter"/> wrote.</summary>
ref struct BitReader(ReadOnlySpan<byte> data)
{
    readonly ReadOnlySpan<byte> data = data;
    int at;
    ulong waiting;
    int count;

    public uint Read(int width)
    {
        Fill();
        return Take(width);
    }

    /// <summary>Reads a row of numbers that were written as small ones of one width.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void ReadSmall(Span<int> numbers, int width)
    {
        // PERF: music has millions of these numbers, and the first clip must not wait for slow code. A copy on the stack stays in registers.
        BitReader bits = this;
        for (int i = 0; i < numbers.Length; i++)
        {
            bits.Fill();
            int excess = BitOperations.LeadingZeroCount(bits.waiting);
            bool isSmall = excess < BitWriter.Longest;
            bits.Drop(isSmall ? excess + 1 : BitWriter.Longest);
            uint folded = isSmall ? ((uint)excess << width) | bits.Take(width) : bits.Take(BitWriter.FullWidth);
            numbers[i] = (int)(folded >> 1) ^ -(int)(folded & 1);
        }

        this = bits;
    }

    uint Take(int width)
    {
        // In two steps: for a width of 0 a shift by 64 would be none at all.
        uint value = (uint)(waiting >> 1 >> (63 - width));
        Drop(width);
        return value;
    }

    /// <summary>Makes sure that 56 bits are waiting.</summary>
    void Fill()
    {
        if (at + sizeof(ulong) > data.Length) throw new InvalidDataException("the clip ends too early");
        waiting |= BinaryPrimitives.ReadUInt64BigEndian(data[at..]) >> count;
        at += (63 - count) >> 3;
        count |= 56;
    }

    void Drop(int width)
    {
        waiting <<= width;
        count -= width;
    }
}
