using System.Buffers.Text;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace LocalServer.Calls;

/// <summary>Makes secrets, and the hashes that are all the server keeps of them.</summary>
static class Secrets
{
    const int Rounds = 210_000;
    const int SaltLength = 16;
    const int HashLength = 32;

    public static string NewToken() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));

    public static string NewDigits() => RandomNumberGenerator.GetInt32(1_000_000).ToString("D6", CultureInfo.InvariantCulture);

    /// <summary>For secrets that nobody could guess.</summary>
    public static string HashToken(string token) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    /// <summary>For what people choose or type: slow, and another hash each time.</summary>
    public static string HashPassword(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltLength);
        return Convert.ToBase64String([.. salt, .. Derive(password, salt)]);
    }

    /// <summary>A missing hash takes as long as a wrong password, so that time doesn't tell who is known here.</summary>
    public static bool IsPassword(string password, string? hash)
    {
        byte[] stored = hash == null ? new byte[SaltLength + HashLength] : Convert.FromBase64String(hash);
        return CryptographicOperations.FixedTimeEquals(Derive(password, stored[..SaltLength]), stored[SaltLength..]) && hash != null;
    }

    static byte[] Derive(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA512, HashLength);
}
