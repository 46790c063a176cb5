using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder;

/// <summary>Keeps what takes long to make, by the hash of all that it was made from.</summary>
public sealed class WorkCache(string folder)
{
    public byte[] Get(string source, Func<byte[]> make)
    {
        string cached = Path.Combine(folder, Convert.ToHexString(Hash(source)));
        if (File.Exists(cached)) return File.ReadAllBytes(cached);
        byte[] bytes = make();
        Write(cached, bytes);
        return bytes;
    }

    /// <summary>For large things of which only the latest is of use: it takes the place of the one before. Nothing made, nothing kept.</summary>
    public byte[]? GetLast(string name, string source, Func<byte[]?> make)
    {
        string cached = Path.Combine(folder, name);
        byte[] hash = Hash(source);
        if (File.Exists(cached) && File.ReadAllBytes(cached) is { } kept && kept.AsSpan().StartsWith(hash)) return kept[hash.Length..];
        byte[]? bytes = make();
        if (bytes != null) Write(cached, [.. hash, .. bytes]);
        return bytes;
    }

    static byte[] Hash(string source) => SHA256.HashData(Encoding.UTF8.GetBytes(source))[..12];

    void Write(string cached, byte[] bytes)
    {
        Directory.CreateDirectory(folder);
        string fresh = $"{cached}.{Guid.NewGuid():N}";
        File.WriteAllBytes(fresh, bytes);
        File.Move(fresh, cached, true);
    }
}
