using System.Security.Cryptography;

namespace Engine.Assets;

/// <summary>One asset on its way into a package.</summary>
public sealed record PackedAsset(string Path, string Kind, byte[] Bytes);

/// <summary>Writes packages: bundle files first, the manifest that names them last.</summary>
public static class PackageWriter
{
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
            using MemoryStream stream = new();
            foreach (PackedAsset asset in assets)
            {
                entries.Add(new(asset.Path, asset.Kind, files.Count, stream.Position, asset.Bytes.Length));
                stream.Write(asset.Bytes);
            }
            byte[] bytes = stream.ToArray();
            scramble?.Invoke(bytes);
            string checksum = Convert.ToHexString(SHA256.HashData(bytes), 0, 8);
            string file = $"{package}.{name}.bundle";
            File.WriteAllBytes(Path.Combine(folder, file), bytes);
            files.Add(new(file, bytes.Length, checksum));
        }
        new Manifest(version, files, entries).Write(Path.Combine(folder, Manifest.FileName(package)));
    }
}
