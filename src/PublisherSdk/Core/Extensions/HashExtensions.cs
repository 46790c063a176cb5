using System.Security.Cryptography;
using System.Text;

namespace Quelto.Plimsa.Core.Extensions;

public static class HashExtensions
{
    /// <summary>The SHA-1 of the text in UTF-8, as 40 upper-case digits. It names files and compares contents; it protects nothing.</summary>
    public static string ToSha1(this string text) => SHA1.HashData(Encoding.UTF8.GetBytes(text)).ToHexString();

    public static string ToHexString(this byte[] value)
    {
        ArgumentNullException.ThrowIfNull(value);
        return Convert.ToHexString(value);
    }
}
