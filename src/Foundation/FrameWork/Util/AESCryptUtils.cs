using System.Security.Cryptography;
using System.Text;

namespace FrameWork;

/// <summary>The cipher of the save files: AES-256 in single blocks, the key being the pass phrase filled up with spaces.</summary>
public static class AESCryptUtils
{
    const int KeyLength = 32;

    /// <summary>
    /// Reads text only if it is whole. One wrong bit makes a whole block random: read leniently, that may only take a member's name, and with it
    /// what the player owns.
    /// </summary>
    static readonly UTF8Encoding Strict = new(false, true);

    public static string EncryptS2S(string text, string passPhrase) => Convert.ToBase64String(EncryptS2B(text, passPhrase));
    public static byte[] EncryptS2B(string text, string passPhrase) => EncryptB2B(Encoding.UTF8.GetBytes(text), passPhrase);

    public static byte[] EncryptB2B(byte[] bytes, string passPhrase)
    {
        using Aes aes = MakeCipher(passPhrase);
        return aes.EncryptEcb(bytes, PaddingMode.PKCS7);
    }

    public static string DecryptS2S(string text, string passPhrase) => DecryptB2S(Convert.FromBase64String(text), passPhrase);
    public static string DecryptB2S(byte[] bytes, string passPhrase) => Strict.GetString(DecryptB2B(bytes, passPhrase));

    public static byte[] DecryptB2B(byte[] bytes, string passPhrase)
    {
        using Aes aes = MakeCipher(passPhrase);
        return aes.DecryptEcb(bytes, PaddingMode.PKCS7);
    }

    static Aes MakeCipher(string passPhrase)
    {
        Aes aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(passPhrase.PadRight(KeyLength))[..KeyLength];
        return aes;
    }
}
