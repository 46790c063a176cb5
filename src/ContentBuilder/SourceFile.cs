using System.Text;

namespace ContentBuilder;

/// <summary>A file of the content folder, with the path by which the game knows it.</summary>
public sealed record SourceFile(string Path, string File)
{
    /// <summary>
    /// All files of the content folder, or of one inside it, in the same order on every machine; without what only people read, and what editors
    /// and file managers leave there.
    /// </summary>
    public static IEnumerable<SourceFile> AllIn(string assets, string folder = "") =>
        Directory.EnumerateFiles(System.IO.Path.Combine(assets, folder), "*", new EnumerationOptions { RecurseSubdirectories = true })
            .Where(static file => file[^1] is not ('~' or '#') && !file.EndsWith(".md", StringComparison.Ordinal)).Order(StringComparer.Ordinal)
            .Select(file => new SourceFile("Assets/" + System.IO.Path.GetRelativePath(assets, file).Replace('\\', '/'), file));

    public string Extension => System.IO.Path.GetExtension(File);

    public string Name => System.IO.Path.GetFileName(File);

    /// <summary>The path of the folder that it lies in.</summary>
    public string Folder => Path[..Path.LastIndexOf('/')];

    public string WithoutExtension => Path[..^Extension.Length];

    /// <summary>A text as the game reads it, without the mark that some editors put before it.</summary>
    public static byte[] ReadText(string file)
    {
        byte[] text = System.IO.File.ReadAllBytes(file);
        return text.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? text[Encoding.UTF8.Preamble.Length..] : text;
    }
}
