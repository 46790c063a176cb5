namespace ContentBuilder;

/// <summary>A file of the content folder, with the path by which the game knows it.</summary>
public sealed record SourceFile(string Path, string File)
{
    public string Extension => System.IO.Path.GetExtension(File);

    public string Name => System.IO.Path.GetFileName(File);

    /// <summary>The path of the folder that it lies in.</summary>
    public string Folder => Path[..Path.LastIndexOf('/')];

    public string WithoutExtension => Path[..^Extension.Length];
}
