using System.Text.Json.Serialization;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Files;

namespace Quelto.Norvek.Storage;

/// <summary>How the cloud storage works. The record ships with the game.</summary>
public interface ICloudStorageSettings
{
    CompressionAlgo Compression { get; }

    /// <summary>Synchronises after each sign-in, the first included.</summary>
    bool AutoSyncOnAuth { get; }

    /// <summary>Keeps one object of each class in memory. Nothing can be marked as changed without it.</summary>
    bool EnableObjectCache { get; }

    /// <summary>Saves what has changed when the player leaves the game.</summary>
    bool EnableAutomaticBacking { get; }

    /// <summary>Lets more objects be saved at once than one request takes.</summary>
    bool EnableFlushBatching { get; }
    string? ConflictResolverClass { get; }

    /// <summary>Writes how the saves went into the log, after so many of them each time.</summary>
    bool EnableFlushMetrics { get; }
    int CaptureRate { get; }
    int MaxFlushRetries { get; }
    int RetryBaseDelayMs { get; }
    int RetryMaxDelayMs { get; }
    int MaxSyncRetries { get; }
    int SyncRetryBaseDelayMs { get; }
    int SyncRetryMaxDelayMs { get; }

    /// <summary>How often a synchronisation waits for another installation's.</summary>
    int MaxSyncWaitRetries { get; }
    bool DisableEncryptionInEditor { get; }
}

/// <inheritdoc cref="ICloudStorageSettings"/>
public sealed class CloudStorageSettings : SettingsAsset<CloudStorageSettings>, ICloudStorageSettings
{
    [JsonInclude, JsonPropertyName("_compression")] public CompressionAlgo Compression { get; private set; } = CompressionAlgo.GZip;
    [JsonInclude, JsonPropertyName("_autoSyncOnAuth")] public bool AutoSyncOnAuth { get; private set; } = true;
    [JsonInclude, JsonPropertyName("_enableObjectCache")] public bool EnableObjectCache { get; private set; } = true;
    [JsonInclude, JsonPropertyName("_enableAutomaticBacking")] public bool EnableAutomaticBacking { get; private set; }
    [JsonInclude, JsonPropertyName("_enableFlushBatching")] public bool EnableFlushBatching { get; private set; } = true;
    [JsonInclude, JsonPropertyName("_conflictResolverClass")] public string? ConflictResolverClass { get; private set; }
    [JsonInclude, JsonPropertyName("_enableFlushMetrics")] public bool EnableFlushMetrics { get; private set; }
    [JsonInclude, JsonPropertyName("_captureRate")] public int CaptureRate { get; private set; } = 50;
    [JsonInclude, JsonPropertyName("_maxFlushRetries")] public int MaxFlushRetries { get; private set; } = 3;
    [JsonInclude, JsonPropertyName("_retryBaseDelayMs")] public int RetryBaseDelayMs { get; private set; } = 250;
    [JsonInclude, JsonPropertyName("_retryMaxDelayMs")] public int RetryMaxDelayMs { get; private set; } = 5000;
    [JsonInclude, JsonPropertyName("_maxSyncRetries")] public int MaxSyncRetries { get; private set; } = 2;
    [JsonInclude, JsonPropertyName("_syncRetryBaseDelayMs")] public int SyncRetryBaseDelayMs { get; private set; } = 250;
    [JsonInclude, JsonPropertyName("_syncRetryMaxDelayMs")] public int SyncRetryMaxDelayMs { get; private set; } = 2000;
    [JsonInclude, JsonPropertyName("_maxSyncWaitRetries")] public int MaxSyncWaitRetries { get; private set; } = 3;
    [JsonIgnore] public bool DisableEncryptionInEditor => false;
}
