using System.Security.Cryptography;

namespace Engine.Assets;

/// <summary>One asset on its way into a package.</summary>
public sealed record PackedAsset(string Path, string Kind, byte[] Bytes);

/// <summary>
/// Writes packages: all files beside the old ones first, which then give way, the manifest last. A game that runs keeps the
/// files that it has open.
/// </summary>
public static class PackageWriter
{
    const string Fresh = ".new";

    /// <summary>What a bundle's bytes are recognised by, as they lie on the disk.</summary>
    public static string Checksum(ReadOnlySpan<byte> bytes) => Shorten(SHA256.HashData(bytes));

    internal static string Shorten(byte[] hash) => Convert.ToHexString(hash, 0, 8);

    /// <param name="folder">Where the package goes.</param>
    /// <param name="package">The package's name.</param>
    /// <param name="version">Free text that tells this build from others.</param>
    /// <param name="bundles">Assets by the name of the bundle they share.</param>
    /// <param name="scramble">Changes a bundle's bytes in place, the reverse of what the reader does.</param>
    public static void Write(string folder, string package, string version, IEnumerable<(string Name, IReadOnlyList<PackedAsset> Assets)> bundles, Action<byte[]>? scramble = null)
    {
        Directory.CreateDirectory(folder);
        List<ManifestBundle> files = [];
        List<ManifestEntry> entries = [];
        foreach ((string name, IReadOnlyList<PackedAsset> assets) in bundles)
        {
            byte[] bytes = new byte[assets.Sum(static asset => asset.Bytes.Length)];
            int end = 0;
            foreach (PackedAsset asset in assets)
            {
                entries.Add(new(asset.Path, asset.Kind, files.Count, end, asset.Bytes.Length));
                asset.Bytes.CopyTo(bytes, end);
                end += asset.Bytes.Length;
            }
            scramble?.Invoke(bytes);
            string file = $"{package}.{name}.bundle";
            File.WriteAllBytes(Path.Combine(folder, file + Fresh), bytes);
            files.Add(new(file, bytes.Length, Checksum(bytes)));
        }
        string manifest = Manifest.FileName(package);
        new Manifest(version, files, entries).Write(Path.Combine(folder, manifest + Fresh));
        foreach (string file in files.Select(static file => file.File).Append(manifest)) File.Move(Path.Combine(folder, file + Fresh), Path.Combine(folder, file), true);
    }
}
