using System.Text.Json.Serialization;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek.FeatureInstance;

/// <summary>Whether a live event takes part at all.</summary>
public interface IFeatureSettings
{
    bool Enabled { get; }

    /// <summary>Whether the backend is asked after each sign-in if the event is on.</summary>
    bool AutoInitializeOnAuth { get; }
}

/// <summary>The settings record of a live event. It ships with the game.</summary>
public abstract class FeatureSettingsAsset<T> : SettingsAsset<T>, IFeatureSettings where T : FeatureSettingsAsset<T>
{
    [JsonInclude, JsonPropertyName("_enabled")] public bool Enabled { get; private set; } = true;
    [JsonInclude, JsonPropertyName("_autoInitializeOnAuth")] public bool AutoInitializeOnAuth { get; private set; } = true;
}
