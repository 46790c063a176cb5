namespace ContentBuilder;

/// <summary>A file of the content folder, with the path by which the game knows it.</summary>
public sealed record SourceFile(string Path, string File)
{
    public string Extension => System.IO.Path.GetExtension(File);

    public string WithoutExtension => Path[..^Extension.Length];
}
