using System.Runtime.InteropServices;
using Engine.Assets;

namespace Boot;

/// <summary>Opens the scrambled bundles of the content packages: every byte is combined with one key.</summary>
public sealed class GameDecryption : IBundleReader
{
    /// <summary>A setting, the same for the builder.</summary>
    public static byte KEY { get; set; }

    public Stream Open(BundleFile file) => new GameDecryptionStream(File.OpenRead(file.Path));

    /// <summary>Scrambles plain bytes in place, and the other way round.</summary>
    public static void Scramble(Span<byte> bytes)
    {
        ulong keys = KEY * 0x0101010101010101UL;
        Span<ulong> words = MemoryMarshal.Cast<byte, ulong>(bytes);
        foreach (ref ulong word in words) word ^= keys;
        foreach (ref byte one in bytes[(words.Length * sizeof(ulong))..]) one ^= KEY;
    }
}
