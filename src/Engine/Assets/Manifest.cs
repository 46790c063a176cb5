/*
 * Turns a package's table of contents into lines of text and back. Read checks the first line,
 * then the checksum over all lines but the last, and only then parses what lies between.
 * ReadVersion also serves PackageUpdate, which learns the server's version from the first bytes
 * alone.
 */
using System.Globalization;
using System.Text;

namespace Engine.Assets;

/// <summary>Where in the package an asset lies, and what it is.</summary>
public readonly record struct ManifestEntry(string Path, string Kind, int Bundle, long Offset, int Length);

/// <summary>
/// Equality covers all three values, so in PackageUpdate's set a bundle with the same file name but
/// another checksum counts as a different one.
/// </summary>
public readonly record struct ManifestBundle(string File, long Length, string Checksum);

/// <summary>
/// A package's table of contents, one line for each bundle and asset, and one that tells that nothing is missing:
/// <code>
/// package 2 VERSION
/// bundle FILE LENGTH CHECKSUM
/// asset KIND BUNDLE-NUMBER OFFSET LENGTH PATH
/// end CHECKSUM
/// </code>
/// </summary>
public sealed class Manifest(string version, IReadOnlyList<ManifestBundle> bundles, IReadOnlyList<ManifestEntry> entries)
{
    const string End = "end ";
    const string Format = "package 2 ";

    /// <summary>
    /// PackageUpdate compares versions ordinally, where "9" comes after "10", and reads at most 256
    /// bytes of the first line, the prefix included.
    /// </summary>
    public string Version { get; } = version;
    public IReadOnlyList<ManifestBundle> Bundles { get; } = bundles;
    public IReadOnlyList<ManifestEntry> Entries { get; } = entries;

    public static string FileName(string package) => package + ".manifest";

    public static Manifest Read(string file)
    {
        string[] lines = File.ReadAllLines(file);
        // Comes before the checksum: an empty file gives "" here and throws, so that lines[^1]
        // below has a line to look at.
        string version = ReadVersion(lines.FirstOrDefault(""), file);
        if (lines[^1] != End + Checksum(lines.AsSpan(..^1)))
            throw new BrokenPackageException(Path.GetFileName(file), $"{Path.GetFileName(file)} is damaged or cut off.");
        List<ManifestBundle> bundles = [];
        List<ManifestEntry> entries = new(lines.Length);
        for (int i = 1; i < lines.Length - 1; i++)
        {
            // At most six parts, so a path keeps its spaces: "asset Text 0 128 40 ui/main
            // menu.txt" ends in "ui/main menu.txt". A space in a kind or a bundle's file name
            // would shift the parts.
            string[] parts = lines[i].Split(' ', 6);
            // The checksum becomes a file name in PackageUpdate.Find, so anything but hex digits,
            // such as a path separator, is refused.
            if (parts is ["bundle", var name, var length, var checksum] && checksum.All(char.IsAsciiHexDigit)) bundles.Add(new(name, Number(length), checksum));
            else if (parts is ["asset", var kind, var bundle, var offset, var size, var path])
                entries.Add(new(path, kind, (int)Number(bundle), Number(offset), (int)Number(size)));
            else throw new InvalidDataException($"{file}({i + 1}): expected a bundle or an asset, found '{lines[i]}'.");
        }
        return new(version, bundles, entries);

        long Number(string text) =>
            long.TryParse(text, CultureInfo.InvariantCulture, out long number) ? number : throw new InvalidDataException($"{file}: '{text}' is no number.");
    }

    /// <summary>The version that a manifest's first line tells.</summary>
    public static string ReadVersion(string line, string file) =>
        line.StartsWith(Format, StringComparison.Ordinal)
            ? line[Format.Length..]
            : throw new BrokenPackageException(Path.GetFileName(file), $"{file} is no package manifest that this version can read.");

    /// <summary>
    /// Bundles keep their order, because entries refer to them by index.
    /// </summary>
    public void Write(string file)
    {
        string[] lines =
        [
            Format + Version,
            .. Bundles.Select(static bundle => string.Create(CultureInfo.InvariantCulture, $"bundle {bundle.File} {bundle.Length} {bundle.Checksum}")),
            .. Entries.Select(static entry => string.Create(CultureInfo.InvariantCulture, $"asset {entry.Kind} {entry.Bundle} {entry.Offset} {entry.Length} {entry.Path}")),
        ];
        File.WriteAllLines(file, [.. lines, End + Checksum(lines)]);
    }

    /// <summary>
    /// Joined by '\n' whatever line ends the file has, so both kinds give the same checksum.
    /// </summary>
    static string Checksum(ReadOnlySpan<string> lines) => PackageWriter.Checksum(Encoding.UTF8.GetBytes(string.Join('\n', lines)));
}
