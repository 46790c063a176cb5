using System.Globalization;

namespace Engine.Assets;

/// <summary>Where in the package an asset lies, and what it is.</summary>
public readonly record struct ManifestEntry(string Path, string Kind, int Bundle, long Offset, int Length);

public readonly record struct ManifestBundle(string File, long Length, string Checksum);

/// <summary>
/// A package's table of contents, one line for each bundle and asset:
/// <code>
/// package 1 VERSION
/// bundle FILE LENGTH CHECKSUM
/// asset KIND BUNDLE-NUMBER OFFSET LENGTH PATH
/// </code>
/// </summary>
public sealed class Manifest(string version, IReadOnlyList<ManifestBundle> bundles, IReadOnlyList<ManifestEntry> entries)
{
    const string Format = "package 1 ";

    public string Version { get; } = version;
    public IReadOnlyList<ManifestBundle> Bundles { get; } = bundles;
    public IReadOnlyList<ManifestEntry> Entries { get; } = entries;

    public static string FileName(string package) => package + ".manifest";

    public static Manifest Read(string file)
    {
        string[] lines = File.ReadAllLines(file);
        if (lines.Length == 0 || !lines[0].StartsWith(Format, StringComparison.Ordinal)) throw new InvalidDataException($"{file} is no package manifest that this version can read.");
        List<ManifestBundle> bundles = [];
        List<ManifestEntry> entries = new(lines.Length);
        for (int i = 1; i < lines.Length; i++)
        {
            string[] parts = lines[i].Split(' ', 6);
            if (parts is ["bundle", var name, var length, var checksum]) bundles.Add(new(name, Number(length), checksum));
            else if (parts is ["asset", var kind, var bundle, var offset, var size, var path]) entries.Add(new(path, kind, (int)Number(bundle), Number(offset), (int)Number(size)));
            else throw new InvalidDataException($"{file}({i + 1}): expected a bundle or an asset, found '{lines[i]}'.");
        }
        return new(lines[0][Format.Length..], bundles, entries);

        long Number(string text) => long.TryParse(text, CultureInfo.InvariantCulture, out long number) ? number : throw new InvalidDataException($"{file}: '{text}' is no number.");
    }

    public void Write(string file)
    {
        using StreamWriter writer = new(file);
        writer.WriteLine(Format + Version);
        foreach (ManifestBundle bundle in Bundles) writer.WriteLine(string.Create(CultureInfo.InvariantCulture, $"bundle {bundle.File} {bundle.Length} {bundle.Checksum}"));
        foreach (ManifestEntry entry in Entries) writer.WriteLine(string.Create(CultureInfo.InvariantCulture, $"asset {entry.Kind} {entry.Bundle} {entry.Offset} {entry.Length} {entry.Path}"));
    }
}
