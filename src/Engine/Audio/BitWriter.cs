namespace Engine.Audio;

/// <summary>Writes numbers of any width, the highest bit first.</summary>
sealed class BitWriter
{
    /// <summary>The number of zeros before a number that is written in full.</summary>
    public const int Longest = 24;
    public const int FullWidth = 24;

    readonly List<byte> bytes = [];
    ulong waiting;
    int count;

    public void Write(uint value, int width)
    {
        waiting = (waiting << width) | value;
        for (count += width; count >= 8; count -= 8) bytes.Add((byte)(waiting >> (count - 8)));
    }

    /// <summary>Writes a number that is probably small: what exceeds its width as that many zeros and a one, then the rest.</summary>
    public void WriteSmall(int value, int width)
    {
        // The sign goes to the lowest bit, so that a number near 0 is small on either side.
        uint folded = (uint)((value << 1) ^ (value >> 31));
        uint excess = folded >> width;
        if (excess < Longest)
        {
            Write(1, (int)excess + 1);
            Write(folded & ((1u << width) - 1), width);
        }
        else
        {
            Write(0, Longest);
            Write(folded, FullWidth);
        }
    }

    /// <summary>All that was written, with a few bytes more, so that the reader can always take several at once.</summary>
    public byte[] ToArray()
    {
        Write(0, 7);
        return [.. bytes, .. new byte[2 * sizeof(ulong)]];
    }
}
