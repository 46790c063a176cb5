namespace Quelto.Plimsa.Core.Platform;

/// <summary>Keeps secrets: session tokens and keys, which belong neither into the preferences nor into a log. Any thread may use it.</summary>
public interface IKeychainService
{
    bool IsReady { get; }

    /// <summary>Ends when the store can be used.</summary>
    Task WaitForReady(float timeoutSeconds, CancellationToken cancellationToken);

    bool HasKey(string key);
    string GetString(string key, string missing = "");
    void SetString(string key, string value);

    /// <summary>Sets several texts at once: after a crash all of them are there or none. Null deletes.</summary>
    void SetStrings(params ReadOnlySpan<(string Key, string? Value)> entries);
    void DeleteKey(string key);
}
