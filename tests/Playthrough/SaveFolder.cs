using Playthrough.Life;

namespace Playthrough;

/// <summary>
/// The saves of whoever plays. In a folder that he found new he goes on the next time. Anybody else's game he plays in a copy, and it stays as it was.
/// </summary>
sealed class SaveFolder : IDisposable
{
    /// <summary>This file lies in each folder that he may write to.</summary>
    const string Mark = "test player";

    readonly bool isKept;

    public SaveFolder(Options options)
    {
        isKept = options.Data is { } data && IsOwn(data);
        Home = isKept ? options.Data! : Directory.CreateTempSubdirectory("kestrune-play-").FullName;
        if (!isKept && options.Data is { } other)
        {
            Console.Error.WriteLine($"{other} is somebody else's game: it is played in a copy.");
            Copy(other, Home);
        }
        if (!IsNew(Home)) return;
        if (options.HasPast) Today = Heroes.Wake(Home, options.Chapter.First, options.Day, options.Seed / options.Battles, options.Family);
        Directory.CreateDirectory(Home);
        File.WriteAllText(Path.Combine(Home, Mark), "");
    }

    public string Home { get; }

    /// <summary>The day that his past has reached, when he has one.</summary>
    public DateTime? Today { get; }

    /// <summary>Nobody but him has played there.</summary>
    public static bool IsOwn(string folder) => IsNew(folder) || File.Exists(Path.Combine(folder, Mark));

    public static bool IsNew(string folder) => !Directory.Exists(folder) || !Directory.EnumerateFileSystemEntries(folder).Any();

    public static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (string folder in Directory.GetDirectories(from, "*", SearchOption.AllDirectories))
            Directory.CreateDirectory(Path.Combine(to, Path.GetRelativePath(from, folder)));
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
            if (!file.EndsWith(".lock", StringComparison.Ordinal)) File.Copy(file, Path.Combine(to, Path.GetRelativePath(from, file)));
    }

    public void Dispose()
    {
        if (!isKept) Directory.Delete(Home, true);
    }
}
