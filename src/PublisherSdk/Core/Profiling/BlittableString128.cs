/*
 * Stores a text inside the struct itself as sixteen longs, so that copying the value copies the
 * text and needs no heap object. A string enters only through the implicit conversion, which
 * encodes it once. Equality and hash then work on the raw longs, and ToString decodes the bytes up
 * to the first zero. All of them rely on the unused bytes being zero.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Unicode;

namespace Quelto.Plimsa.Core.Profiling;

/// <summary>A short text as profilers copy it: 128 plain bytes of UTF-8, with zeros behind it. What doesn't fit is cut after the last whole letter.</summary>
public readonly struct BlittableString128 : IEquatable<BlittableString128>
{
    readonly Blocks blocks;

    /// <summary>
    /// A null text writes nothing. With 127 ASCII letters and then "é", which takes two bytes, only
    /// the 127 are written and the last byte stays zero.
    /// </summary>
    BlittableString128(string? text) => Utf8.FromUtf16(text, MemoryMarshal.AsBytes((Span<long>)blocks), out _, out _);

    public static implicit operator BlittableString128(string? text) => new(text);
    public static bool operator ==(BlittableString128 one, BlittableString128 other) => one.Equals(other);
    public static bool operator !=(BlittableString128 one, BlittableString128 other) => !one.Equals(other);

    public bool Equals(BlittableString128 other) => ((ReadOnlySpan<long>)blocks).SequenceEqual(other.blocks);
    public override bool Equals(object? obj) => obj is BlittableString128 other && Equals(other);

    /// <summary>
    /// HashCode.Combine takes at most eight values, hence two halves. Its seed differs per process,
    /// so the hash mustn't be stored.
    /// </summary>
    public override int GetHashCode() =>
        HashCode.Combine(blocks[0], blocks[1], blocks[2], blocks[3], blocks[4], blocks[5], blocks[6], blocks[7]) ^
        HashCode.Combine(blocks[8], blocks[9], blocks[10], blocks[11], blocks[12], blocks[13], blocks[14], blocks[15]);

    public override string ToString()
    {
        ReadOnlySpan<byte> bytes = MemoryMarshal.AsBytes((ReadOnlySpan<long>)blocks);
        // "abc" gives 3. A text that fills all 128 bytes has no zero and gives -1, so everything
        // is decoded.
        int end = bytes.IndexOf((byte)0);
        return Encoding.UTF8.GetString(end < 0 ? bytes : bytes[..end]);
    }

    [InlineArray(16)]
    struct Blocks
    {
        long first;
    }
}
