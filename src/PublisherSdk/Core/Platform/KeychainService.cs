using System.Security.Cryptography;
using System.Text.Json;
using Engine;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Files;

namespace Quelto.Plimsa.Core.Platform;

/// <summary>Keeps session tokens and keys in one file that only this user may read; on Windows the system encrypts it for him as well.</summary>
sealed class KeychainService : IKeychainService
{
    const int MillisecondsBetweenTries = 100;

    readonly Lock turn = new();
    readonly string file;
    readonly Dictionary<string, string> values;
    bool triesAgain;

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

    public void SetString(string key, string value) => SetStrings((key, value));
    public void DeleteKey(string key) => SetStrings((key, null));

    public void SetStrings(params ReadOnlySpan<(string Key, string? Value)> entries)
    {
        lock (turn)
        {
            bool isChanged = false;
            foreach ((string key, string? value) in entries)
            {
                if (values.GetValueOrDefault(key) == value) continue;
                if (value == null) values.Remove(key);
                else values[key] = value;
                isChanged = true;
            }
            if (isChanged && !triesAgain) _ = WriteAsync();
        }
    }

    /// <summary>Tries until the file is written, the first time at once. With an old file the next start would sign in whoever was here before.</summary>
    async Task WriteAsync()
    {
        while (!TryWrite()) await Task.Delay(MillisecondsBetweenTries).ConfigureAwait(false);
    }

    /// <summary>False when another try is worth it. A file whose folder is gone is given up.</summary>
    bool TryWrite()
    {
        lock (turn)
        {
            try
            {
                byte[] content = JsonSerializer.SerializeToUtf8Bytes(values);
                UserFile.Write(file, OperatingSystem.IsWindows() ? ProtectedData.Protect(content, null, DataProtectionScope.CurrentUser) : content);
                triesAgain = false;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or CryptographicException)
            {
                if (!triesAgain) CoreLogger.Core.Exception(exception, "The keychain could not be written");
                triesAgain = Directory.Exists(Path.GetDirectoryName(file));
            }
            return !triesAgain;
        }
    }

    Dictionary<string, string> Read()
    {
        try
        {
            if (!File.Exists(file)) return [];
            byte[] content = WholeFile.Read(file);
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
