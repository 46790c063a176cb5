using System.Security.Cryptography;
using System.Text.Json;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Files;

namespace Quelto.Plimsa.Core.Platform;

/// <summary>One file that only this user may read; on Windows the system encrypts it for him as well.</summary>
sealed class KeychainService : IKeychainService
{
    readonly Lock turn = new();
    readonly string file;
    readonly Dictionary<string, string> values;

    public KeychainService(string folder)
    {
        file = Path.Combine(folder, "keychain.dat");
        values = Read();
    }

    public bool IsReady => true;

    public Task WaitForReady(float timeoutSeconds, CancellationToken cancellationToken) => Task.CompletedTask;

    public bool HasKey(string key)
    {
        lock (turn) return values.ContainsKey(key);
    }

    public string GetString(string key, string missing = "")
    {
        lock (turn) return values.GetValueOrDefault(key, missing);
    }

    public void SetString(string key, string value)
    {
        lock (turn)
        {
            if (values.TryGetValue(key, out string? old) && old == value) return;
            values[key] = value;
            Write();
        }
    }

    public void DeleteKey(string key)
    {
        lock (turn)
            if (values.Remove(key)) Write();
    }

    void Write()
    {
        try
        {
            byte[] content = JsonSerializer.SerializeToUtf8Bytes(values);
            UserFile.Write(file, OperatingSystem.IsWindows() ? ProtectedData.Protect(content, null, DataProtectionScope.CurrentUser) : content);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or CryptographicException)
        {
            CoreLogger.Core.Exception(exception, "The keychain could not be written");
        }
    }

    Dictionary<string, string> Read()
    {
        try
        {
            if (!File.Exists(file)) return [];
            byte[] content = File.ReadAllBytes(file);
            if (OperatingSystem.IsWindows()) content = ProtectedData.Unprotect(content, null, DataProtectionScope.CurrentUser);
            return JsonSerializer.Deserialize<Dictionary<string, string>>(content) ?? [];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or CryptographicException or JsonException)
        {
            CoreLogger.Core.Warn($"The keychain could not be read and starts empty: {exception.GetType().Name}");
            return [];
        }
    }
}
