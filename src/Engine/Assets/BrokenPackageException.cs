namespace Engine.Assets;

/// <summary>A file of a package is missing or isn't what was written.</summary>
/// <param name="file">Its name.</param>
/// <param name="message">What is wrong with it.</param>
public sealed class BrokenPackageException(string file, string message) : IOException(message)
{
    public string File { get; } = file;
}
