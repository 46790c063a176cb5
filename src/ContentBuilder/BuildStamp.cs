using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder;

/// <summary>Tells in a moment whether anything has changed since the last good build: the sources, the code that reads them, or the packages' key.</summary>
static class BuildStamp
{
    const string FileName = "stamp.txt";

    public static string Of(IEnumerable<FileInfo> files, byte key)
    {
        StringBuilder text = new StringBuilder().Append(key);
        foreach (FileInfo file in files) text.Append(file.FullName).Append(file.Length).Append(file.LastWriteTimeUtc.Ticks).Append('\n');
        foreach (string code in Directory.EnumerateFiles(AppContext.BaseDirectory, "*.dll").Order(StringComparer.Ordinal)) text.Append(File.GetLastWriteTimeUtc(code).Ticks).Append('\n');
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }

    public static bool IsCurrent(string output, string stamp)
    {
        string file = Path.Combine(output, FileName);
        return File.Exists(file) && File.ReadAllText(file) == stamp;
    }

    public static void Write(string output, string stamp) => File.WriteAllText(Path.Combine(output, FileName), stamp);

    public static void Delete(string output) => File.Delete(Path.Combine(output, FileName));
}
