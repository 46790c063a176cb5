namespace Quelto.Plimsa.Core.Files;

public enum CompressionAlgo : byte { None, GZip, Deflate, Base64, Brotli }

/// <summary>Text files, compressed and encrypted as the writer wants. Each file tells how it is to be read.</summary>
public interface ICompressedFileSystem
{
    /// <summary>True for files only.</summary>
    bool Exists(string path);

    /// <summary>Deletes a file, if it is there.</summary>
    void Delete(string path);

    void CreateDirectory(string path);
    void DeleteDirectoryIfExists(string path, bool recursive);

    Task WriteTextAsync(string path, string text, CompressionAlgo algorithm, bool encrypt, CancellationToken cancellationToken = default);

    /// <summary>The text as it was written. Damaged content throws <see cref="InvalidDataException"/>, which is no <see cref="IOException"/>.</summary>
    Task<string> ReadTextAsync(string path, CancellationToken cancellationToken = default);
}
