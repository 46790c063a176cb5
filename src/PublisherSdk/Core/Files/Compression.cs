using System.IO.Compression;
using System.Text;

namespace Quelto.Plimsa.Core.Files;

/// <summary>Packs the content of a file and unpacks it. Base64 saves no space, but makes plain letters of it.</summary>
static class Compression
{
    public static byte[] Pack(byte[] content, CompressionAlgo algorithm)
    {
        if (algorithm == CompressionAlgo.None) return content;
        if (algorithm == CompressionAlgo.Base64) return Encoding.ASCII.GetBytes(Convert.ToBase64String(content));
        MemoryStream packed = new();
        using (Stream stream = Open(packed, algorithm, CompressionMode.Compress)) stream.Write(content);
        return packed.ToArray();
    }

    public static byte[] Unpack(byte[] packed, CompressionAlgo algorithm)
    {
        if (algorithm == CompressionAlgo.None) return packed;
        if (algorithm == CompressionAlgo.Base64) return Convert.FromBase64String(Encoding.ASCII.GetString(packed));
        MemoryStream content = new();
        using (Stream stream = Open(new MemoryStream(packed), algorithm, CompressionMode.Decompress)) stream.CopyTo(content);
        return content.ToArray();
    }

    static Stream Open(Stream stream, CompressionAlgo algorithm, CompressionMode mode) => algorithm switch
    {
        CompressionAlgo.GZip => new GZipStream(stream, mode),
        CompressionAlgo.Deflate => new DeflateStream(stream, mode),
        CompressionAlgo.Brotli => new BrotliStream(stream, mode),
        _ => throw new InvalidDataException($"There is no compression number {algorithm}."),
    };
}
