using System.Security.Cryptography;
using System.Text;
using Engine;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Plimsa.Core.Files;

/// <summary>
/// Writes text files that are compressed, and encrypted if so wanted. A file is one byte for the compression, one that is 1 when it is encrypted, the
/// SHA-256 of all else, and the content. The key of the encryption is this device's own and lies in the keychain.
/// </summary>
sealed class CompressedFileSystem(IKeychainService keychain) : ICompressedFileSystem
{
    const string KeyName = "quelto.compressed_files.key";
    const int KeySize = 32, NonceSize = 12, TagSize = 16, HeadSize = 2;

    readonly Lock turn = new();

    public bool Exists(string path) => File.Exists(path);
    public void Delete(string path) => File.Delete(path);
    public void CreateDirectory(string path) => Directory.CreateDirectory(path);

    public void DeleteDirectoryIfExists(string path, bool recursive)
    {
        if (Directory.Exists(path)) Directory.Delete(path, recursive);
    }

    public Task WriteTextAsync(string path, string text, CompressionAlgo algorithm, bool encrypt, CancellationToken cancellationToken = default) =>
        Task.Run(() => UserFile.Write(path, Pack(text, algorithm, encrypt)), cancellationToken);

    public Task<string> ReadTextAsync(string path, CancellationToken cancellationToken = default) =>
        Task.Run(() => Unpack(WholeFile.Read(path)), cancellationToken);

    byte[] Pack(string text, CompressionAlgo algorithm, bool encrypt)
    {
        byte[] content = Compression.Pack(Encoding.UTF8.GetBytes(text), algorithm);
        if (encrypt) content = Encrypt(content, GetOrMakeKey());
        byte[] head = [(byte)algorithm, (byte)(encrypt ? 1 : 0)];
        return [.. head, .. SHA256.HashData([.. head, .. content]), .. content];
    }

    string Unpack(byte[] file)
    {
        const int start = HeadSize + SHA256.HashSizeInBytes;
        if (file.Length < start || !file.AsSpan(HeadSize..start).SequenceEqual(SHA256.HashData([.. file[..HeadSize], .. file[start..]])))
            throw new InvalidDataException("File checksum verification failed. The file may be corrupted or tampered.");
        byte[] content = file[1] == 1 ? Decrypt(file[start..]) : file[start..];
        return Encoding.UTF8.GetString(Compression.Unpack(content, (CompressionAlgo)file[0]));
    }

    static byte[] Encrypt(byte[] content, byte[] key)
    {
        byte[] sealedContent = new byte[NonceSize + TagSize + content.Length];
        Span<byte> nonce = sealedContent.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using AesGcm cipher = new(key, TagSize);
        cipher.Encrypt(nonce, content, sealedContent.AsSpan(NonceSize + TagSize), sealedContent.AsSpan(NonceSize, TagSize));
        return sealedContent;
    }

    byte[] Decrypt(byte[] sealedContent)
    {
        try
        {
            using AesGcm cipher = new(Convert.FromBase64String(keychain.GetString(KeyName, "")), TagSize);
            byte[] content = new byte[sealedContent.Length - NonceSize - TagSize];
            cipher.Decrypt(
                sealedContent.AsSpan(0, NonceSize), sealedContent.AsSpan(NonceSize + TagSize), sealedContent.AsSpan(NonceSize, TagSize), content);
            return content;
        }
        catch (Exception exception) when (exception is CryptographicException or FormatException)
        {
            throw new InvalidDataException("Failed to decrypt file. The encryption key may be missing or invalid.", exception);
        }
    }

    byte[] GetOrMakeKey()
    {
        lock (turn)
        {
            if (keychain.GetString(KeyName, "") is { Length: > 0 } known) return Convert.FromBase64String(known);
            byte[] key = RandomNumberGenerator.GetBytes(KeySize);
            keychain.SetString(KeyName, Convert.ToBase64String(key));
            return key;
        }
    }
}
