using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder;

/// <summary>Keeps what takes long to make, by the hash of all that it was made from.</summary>
public sealed class WorkCache(string folder)
{
    public byte[] Get(string source, Func<byte[]> make)
    {
        string cached = Path.Combine(folder, Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(source)), 0, 12));
        if (File.Exists(cached)) return File.ReadAllBytes(cached);
        byte[] bytes = make();
        Directory.CreateDirectory(folder);
        string fresh = $"{cached}.{Guid.NewGuid():N}";
        File.WriteAllBytes(fresh, bytes);
        File.Move(fresh, cached, true);
        return bytes;
    }
}
