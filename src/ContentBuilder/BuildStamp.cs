using System.IO.Enumeration;
using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder;

/// <summary>
/// Tells in a moment whether anything has changed since the last good build: the content, the code that reads it, or the packages'
/// key. It is made from what stands in the files, so that debug and release builds share one content.
/// </summary>
static class BuildStamp
{
    const string FileName = "stamp.txt", PackedName = "packed.txt";

    /// <summary>The code that makes packages. All other only decides whether they are right.</summary>
    static readonly string[] Makers = ["ContentBuilder", "Engine", "Game/Boot"];

    /// <summary>Marks content that is good enough to try, and not to be shipped.</summary>
    const string Draft = " draft";

    /// <summary>Of all that decides what stands in the packages.</summary>
    public static string OfPackages(string assets, byte key) =>
        Of(assets, $"{key}", SourceFile.AllIn(assets).Select(static file => file.File).Concat(Makers.SelectMany(project => CodeIn(Path.Combine(assets, "../src", project)))));

    /// <param name="assets">The folder of authored content.</param>
    /// <param name="packages">The stamp of the packages.</param>
    public static string Of(string assets, string packages) => Of(assets, packages, CodeIn(Path.Combine(assets, "../src")));

    static string Of(string assets, string start, IEnumerable<string> files)
    {
        string project = Path.GetDirectoryName(assets)!;
        using IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(start));
        foreach (string file in files.Append(Path.Combine(project, "Directory.Packages.props")).Order(StringComparer.Ordinal))
        {
            if (!File.Exists(file)) continue;
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(project, file)));
            hash.AppendData(File.ReadAllBytes(file));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    public static bool IsCurrent(string output, string stamp, bool isStrict)
    {
        string file = Path.Combine(output, FileName);
        return File.Exists(file) && File.ReadAllText(file) is { } last && (last == stamp || !isStrict && last == stamp + Draft);
    }

    public static void Write(string output, string stamp, bool isFinished) => File.WriteAllText(Path.Combine(output, FileName), isFinished ? stamp : stamp + Draft);

    /// <summary>Whether the packages that lie there were made from the same files.</summary>
    public static bool ArePacked(string output, string packages) => File.Exists(Path.Combine(output, PackedName)) && File.ReadAllText(Path.Combine(output, PackedName)) == packages;

    public static void WritePacked(string output, string packages) => File.WriteAllText(Path.Combine(output, PackedName), packages);

    public static void Delete(string output) => File.Delete(Path.Combine(output, FileName));

    public static void DeletePacked(string output) => File.Delete(Path.Combine(output, PackedName));

    /// <summary>All code of a folder, without what a build makes.</summary>
    static IEnumerable<string> CodeIn(string folder) => !Directory.Exists(folder) ? [] : new FileSystemEnumerable<string>(
        folder, static (ref FileSystemEntry entry) => entry.ToFullPath(), new() { RecurseSubdirectories = true })
    {
        ShouldIncludePredicate = (ref FileSystemEntry entry) => !entry.IsDirectory && entry.FileName.EndsWith(".cs", StringComparison.Ordinal),
        ShouldRecursePredicate = static (ref FileSystemEntry entry) => entry.FileName is not ("bin" or "obj"),
    };
}
