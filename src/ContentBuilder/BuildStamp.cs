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
    const string FileName = "stamp.txt";

    /// <summary>Marks content that is good enough to try, and not to be shipped.</summary>
    const string Draft = " draft";

    public static string Of(string assets, byte key)
    {
        string project = Path.GetDirectoryName(assets)!;
        using IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData([key]);
        foreach (string file in Files(assets, "").Concat(Files(Path.Combine(project, "src"), ".cs")).Append(Path.Combine(project, "Directory.Packages.props")).Order(StringComparer.Ordinal))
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

    public static void Delete(string output) => File.Delete(Path.Combine(output, FileName));

    /// <summary>All files with this ending, without those that a build makes.</summary>
    static IEnumerable<string> Files(string folder, string ending) => !Directory.Exists(folder) ? [] : new FileSystemEnumerable<string>(
        folder, static (ref FileSystemEntry entry) => entry.ToFullPath(), new() { RecurseSubdirectories = true })
    {
        ShouldIncludePredicate = (ref FileSystemEntry entry) => !entry.IsDirectory && entry.FileName.EndsWith(ending, StringComparison.Ordinal),
        ShouldRecursePredicate = static (ref FileSystemEntry entry) => entry.FileName is not ("bin" or "obj"),
    };
}
