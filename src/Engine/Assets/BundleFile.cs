using System.Security.Cryptography;

namespace Engine.Assets;

/// <summary>A bundle on disk, with the checksum that the manifest gives.</summary>
public readonly record struct BundleFile(string Path, string Checksum)
{
    /// <summary>Reads it through once: are these the bytes that were written?</summary>
    public bool IsWhole()
    {
        using FileStream stream = File.OpenRead(Path);
        return PackageWriter.Shorten(SHA256.HashData(stream)) == Checksum;
    }
}

/// <summary>Opens bundle files. A game that scrambles its bundles gives its own reader.</summary>
public interface IBundleReader
{
    /// <summary>A seekable stream of the bundle's plain bytes; the package owns it from then on.</summary>
    Stream Open(BundleFile file);
}

/// <summary>Reads bundles that are stored as they are.</summary>
public sealed class PlainBundleReader : IBundleReader
{
    public Stream Open(BundleFile file) => File.OpenRead(file.Path);
}
