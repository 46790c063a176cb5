using System.Text.Json.Serialization;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek.Settings;

/// <summary>Which of the two ways to a Google account a build for phones takes.</summary>
public enum AndroidGoogleProvider { NotConfigured, GoogleSignIn, GooglePlayGames }

/// <summary>How the backend client works. The record ships with the game.</summary>
public interface INorvekSettings
{
    NorvekEnvironment Environment { get; }
    int CloudProjectNumber { get; }

    /// <summary>The backend that is in force.</summary>
    NorvekEnvironmentDefinition EnvironmentDefinition { get; }
    IReadOnlyList<NorvekCustomEnvironmentDefinition> CustomEnvironments { get; }
    string ActiveCustomEnvironmentName { get; }

    /// <summary>Signs the device in by an id that outlives its preferences, so that it finds its player again.</summary>
    bool UseStickyId { get; }
    bool EnableProfiler { get; }
    bool EnableTraceLogs { get; }

    /// <summary>Signs the device in as soon as the program starts.</summary>
    bool AutoAuth { get; }
    string? UpdateCheckResolverClass { get; }
    string? AccountConflictResolverClass { get; }
    string? LegacyDeviceMigratorClass { get; }

    /// <summary>Keeps what the backend said of this version: it counts for a while, and whenever the backend can't be asked.</summary>
    bool UpdateCheckOncePerVersion { get; }
    int UpdateCheckCacheTtlMinutes { get; }
    int MaxAuthRetries { get; }
    int AuthRetryBaseDelayMs { get; }
    int AuthRetryMaxDelayMs { get; }

    /// <summary>How many other players' profiles are kept, and how long. Zero time keeps none.</summary>
    int CacheCapacity { get; }
    TimeSpan CacheTtl { get; }

    /// <summary>Receives push notifications, in builds that can.</summary>
    bool EnableFcm { get; }

    /// <summary>Leaves push notifications off until the player wants them.</summary>
    bool DeferFcmUntilOptIn { get; }

    /// <summary>Tells the backend all the time that the player is there.</summary>
    bool EnableAutoPresence { get; }
}

/// <inheritdoc cref="INorvekSettings"/>
public sealed class NorvekSettingsAsset : SettingsAsset<NorvekSettingsAsset>, INorvekSettings
{
    [JsonInclude, JsonPropertyName("_environment")] public NorvekEnvironment Environment { get; private set; }

    /// <summary>The program may put its own in place of the record's.</summary>
    [JsonPropertyName("_devServer")] public NorvekEnvironmentDefinition DevServer { get; set; } = new() { host = "https://dev.example.com:443", serverKey = "" };
    [JsonInclude, JsonPropertyName("_prodServer")]
    public NorvekEnvironmentDefinition ProdServer { get; private set; } = new() { host = "https://example.com:443", serverKey = "" };
    [JsonInclude, JsonPropertyName("_customEnvironments")]
    public IReadOnlyList<NorvekCustomEnvironmentDefinition> CustomEnvironments { get; private set; } = [];
    [JsonInclude, JsonPropertyName("_activeCustomEnvironmentName")] public string ActiveCustomEnvironmentName { get; private set; } = "";
    [JsonInclude, JsonPropertyName("_useStickyId")] public bool UseStickyId { get; private set; } = true;
    [JsonPropertyName("_enableProfiler")] public bool EnableProfiler { get; set; }
    [JsonInclude, JsonPropertyName("_enableTraceLogs")] public bool EnableTraceLogs { get; private set; }
    [JsonInclude, JsonPropertyName("_autoAuth")] public bool AutoAuth { get; private set; }
    [JsonInclude, JsonPropertyName("_androidGoogleProvider")] public AndroidGoogleProvider AndroidGoogleProvider { get; private set; }
    [JsonInclude, JsonPropertyName("_updateCheckResolverClass")] public string? UpdateCheckResolverClass { get; private set; }
    [JsonInclude, JsonPropertyName("_accountConflictResolverClass")] public string? AccountConflictResolverClass { get; private set; }
    [JsonInclude, JsonPropertyName("_legacyDeviceMigratorClass")] public string? LegacyDeviceMigratorClass { get; private set; }
    [JsonInclude, JsonPropertyName("_updateCheckOncePerVersion")] public bool UpdateCheckOncePerVersion { get; private set; } = true;
    [JsonInclude, JsonPropertyName("_updateCheckCacheTtlMinutes")] public int UpdateCheckCacheTtlMinutes { get; private set; } = 60;
    [JsonInclude, JsonPropertyName("_maxAuthRetries")] public int MaxAuthRetries { get; private set; } = 5;
    [JsonInclude, JsonPropertyName("_authRetryBaseDelayMs")] public int AuthRetryBaseDelayMs { get; private set; } = 2000;
    [JsonInclude, JsonPropertyName("_authRetryMaxDelayMs")] public int AuthRetryMaxDelayMs { get; private set; } = 30000;
    [JsonInclude, JsonPropertyName("_playerProfileCacheCapacity")] public int CacheCapacity { get; private set; } = 50;
    [JsonInclude, JsonPropertyName("_playerProfileCacheTtlSeconds")] public int CacheTtlSeconds { get; private set; } = 300;
    [JsonInclude, JsonPropertyName("_enableFcm")] public bool EnableFcm { get; private set; }
    [JsonInclude, JsonPropertyName("_deferFcmUntilOptIn")] public bool DeferFcmUntilOptIn { get; private set; }
    [JsonInclude, JsonPropertyName("_enableAutoPresence")] public bool EnableAutoPresence { get; private set; }

    [JsonIgnore] public TimeSpan CacheTtl => TimeSpan.FromSeconds(CacheTtlSeconds);
    [JsonIgnore] public int CloudProjectNumber => EnvironmentDefinition.cloudProjectNumber;

    [JsonIgnore]
    public NorvekEnvironmentDefinition EnvironmentDefinition =>
        ActiveCustomEnvironmentName.Length > 0 && CustomEnvironments.FirstOrDefault(one => one.name == ActiveCustomEnvironmentName) is { IsEmpty: false } custom
            ? custom.ToDefinition()
            : Environment == NorvekEnvironment.Production ? ProdServer : DevServer;

    public void SetEnvironment(NorvekEnvironment environment)
    {
        OverrideActiveCustomEnvironmentSilently("");
        OverrideEnvironmentSilently(environment);
        NorvekLogger.Server.Info("Environment changed to: " + environment);
    }

    public void OverrideEnvironmentSilently(NorvekEnvironment environment) => Environment = environment;

    public void SetActiveCustomEnvironment(string? name)
    {
        OverrideActiveCustomEnvironmentSilently(name);
        NorvekLogger.Server.Info(string.IsNullOrEmpty(name)
            ? "Active custom environment cleared, reverting to Development/Production"
            : "Active custom environment changed to: " + name);
    }

    public void OverrideActiveCustomEnvironmentSilently(string? name) => ActiveCustomEnvironmentName = name ?? "";
}

public static class NorvekSettings
{
    /// <summary>Null when the build has no such record.</summary>
    public static INorvekSettings? Load() => NorvekSettingsAsset.Load();
}
