using System.Text.Json.Serialization;
using Quelto.Plimsa.Core;
using UserAuthProvider;

namespace Quelto.Identity;

/// <summary>How players sign in at their platform. The record ships with the game.</summary>
public sealed class IdentitySettingsAsset : SettingsAsset<IdentitySettingsAsset>
{
    public const int CurrentSchemaVersion = 2;

    [JsonInclude, JsonPropertyName("_settingsSchemaVersion")] public int SettingsSchemaVersion { get; private set; } = CurrentSchemaVersion;
    [JsonInclude, JsonPropertyName("_googlePlayProfileDialogOnLaunch")] public bool GooglePlayProfileDialogOnLaunch { get; private set; } = true;
    [JsonInclude, JsonPropertyName("_googleSignInWebClientId")] public string? GoogleSignInWebClientId { get; private set; }
    [JsonInclude, JsonPropertyName("_googleSignInTokenMode")] public GoogleSignInTokenMode GoogleSignInTokenMode { get; private set; }
}
