using System.Text.Json.Serialization;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek.Settings;

/// <summary>How the backend client works. The record ships with the game.</summary>
public interface INorvekSettings
{
    NorvekEnvironment Environment { get; }

    /// <summary>The backend that is in force.</summary>
    NorvekEnvironmentDefinition EnvironmentDefinition { get; }
    IReadOnlyList<NorvekCustomEnvironmentDefinition> CustomEnvironments { get; }
    string ActiveCustomEnvironmentName { get; }
    bool EnableProfiler { get; }
    bool EnableTraceLogs { get; }

    /// <summary>Signs the device in as soon as the program starts.</summary>
    bool AutoAuth { get; }
    bool EnableFcm { get; }
}

/// <inheritdoc cref="INorvekSettings"/>
public sealed class NorvekSettingsAsset : SettingsAsset<NorvekSettingsAsset>, INorvekSettings
{
    [JsonInclude, JsonPropertyName("_environment")] public NorvekEnvironment Environment { get; private set; }
    [JsonInclude, JsonPropertyName("_devServer")]
    public NorvekEnvironmentDefinition DevServer { get; private set; } = new() { host = "https://dev.example.com:443", serverKey = "" };
    [JsonInclude, JsonPropertyName("_prodServer")]
    public NorvekEnvironmentDefinition ProdServer { get; private set; } = new() { host = "https://example.com:443", serverKey = "" };
    [JsonInclude, JsonPropertyName("_customEnvironments")]
    public IReadOnlyList<NorvekCustomEnvironmentDefinition> CustomEnvironments { get; private set; } = [];
    [JsonInclude, JsonPropertyName("_activeCustomEnvironmentName")] public string ActiveCustomEnvironmentName { get; private set; } = "";
    [JsonInclude, JsonPropertyName("_enableProfiler")] public bool EnableProfiler { get; private set; }
    [JsonInclude, JsonPropertyName("_enableTraceLogs")] public bool EnableTraceLogs { get; private set; }
    [JsonInclude, JsonPropertyName("_autoAuth")] public bool AutoAuth { get; private set; }
    [JsonInclude, JsonPropertyName("_enableFcm")] public bool EnableFcm { get; private set; }

    [JsonIgnore]
    public NorvekEnvironmentDefinition EnvironmentDefinition =>
        ActiveCustomEnvironmentName.Length > 0 && CustomEnvironments.FirstOrDefault(one => one.name == ActiveCustomEnvironmentName) is { IsEmpty: false } custom
            ? custom.ToDefinition()
            : Environment == NorvekEnvironment.Production ? ProdServer : DevServer;
}

public static class NorvekSettings
{
    /// <summary>Null when the build has no such record.</summary>
    public static INorvekSettings? Load() => NorvekSettingsAsset.Load();
}
