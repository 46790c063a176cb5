using System.IO.Enumeration;
using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder;

/// <summary>
/// Tells in a moment what has changed since the last good build: the content, the code that reads it, or the packages' key. It is made
/// from what stands in the files, so that debug and release builds share one content.
/// </summary>
/// <param name="Packages">All that decides what stands in the packages.</param>
/// <param name="Screens">All that decides whether the game can load what it shows: it does so before it reads a table.</param>
/// <param name="All">Both, and the code that only checks.</param>
sealed record BuildStamp(string Packages, string Screens, string All)
{
    /// <summary>The stamp of a build that went well as a whole.</summary>
    const string AllFile = "stamp.txt";

    /// <summary>The stamp of the packages.</summary>
    const string PackagesFile = "packed.txt";

    /// <summary>The stamp of the screens' check.</summary>
    const string ScreensFile = "checked.txt";

    const string Tables = "Assets/Bundles/ExcelData";

    /// <summary>The code that makes packages. All other only decides whether they are right.</summary>
    static readonly string[] Makers = ["ContentBuilder", "Engine", "Game/Boot"];

    /// <summary>Marks content that is good enough to try, and not to be shipped.</summary>
    const string Draft = " draft";

    /// <param name="assets">The folder of authored content.</param>
    /// <param name="key">What the packages are scrambled with.</param>
    public static BuildStamp Of(string assets, byte key)
    {
        string project = Path.GetDirectoryName(assets)!, source = Path.Combine(project, "src"), libraries = Path.Combine(project, "Directory.Packages.props");
        SourceFile[] content = [.. SourceFile.AllIn(assets)];
        string tables = Hash(project, content.Where(static file => file.Folder == Tables).Select(static file => file.File));
        string others = Hash(project, content.Where(static file => file.Folder != Tables).Select(static file => file.File));
        string makers = Hash(project, Makers.SelectMany(part => CodeIn(Path.Combine(source, part))).Append(libraries));
        string code = Hash(project, CodeIn(source).Append(libraries));
        return new($"{key} {tables} {others} {makers}", $"{others} {code}", $"{key} {tables} {others} {code}");
    }

    public bool IsCurrent(string output, bool isStrict) => Read(output, AllFile) is { } last && (last == All || !isStrict && last == All + Draft);

    /// <summary>Whether the packages that lie there were made from the same files.</summary>
    public bool ArePacked(string output) => Read(output, PackagesFile) == Packages;

    /// <summary>Whether the game could load all that it shows.</summary>
    public bool AreScreensChecked(string output) => Read(output, ScreensFile) == Screens;

    public void Write(string output, bool isFinished) => File.WriteAllText(Path.Combine(output, AllFile), isFinished ? All : All + Draft);

    public void WritePacked(string output) => File.WriteAllText(Path.Combine(output, PackagesFile), Packages);

    public void WriteScreensChecked(string output) => File.WriteAllText(Path.Combine(output, ScreensFile), Screens);

    public static void Delete(string output) => File.Delete(Path.Combine(output, AllFile));

    public static void DeletePacked(string output) => File.Delete(Path.Combine(output, PackagesFile));

    static string? Read(string output, string name) => File.Exists(Path.Combine(output, name)) ? File.ReadAllText(Path.Combine(output, name)) : null;

    static string Hash(string project, IEnumerable<string> files)
    {
        using IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string file in files.Where(File.Exists).Order(StringComparer.Ordinal))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(project, file)));
            hash.AppendData(File.ReadAllBytes(file));
        }
        return Convert.ToHexString(hash.GetHashAndReset(), 0, 12);
    }

    /// <summary>All code of a folder, without what a build makes.</summary>
    static IEnumerable<string> CodeIn(string folder) => !Directory.Exists(folder) ? [] : new FileSystemEnumerable<string>(
        folder, static (ref FileSystemEntry entry) => entry.ToFullPath(), new() { RecurseSubdirectories = true })
    {
        ShouldIncludePredicate = (ref FileSystemEntry entry) => !entry.IsDirectory && entry.FileName.EndsWith(".cs", StringComparison.Ordinal),
        ShouldRecursePredicate = static (ref FileSystemEntry entry) => entry.FileName is not ("bin" or "obj"),
    };
}
