using System.Text.Json;
using System.Text.Json.Serialization;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Plimsa.Core;

/// <summary>Reads the settings records: one JSON document each, named after its class.</summary>
public static class SettingsLoader
{
    const string Suffix = "Asset";

    static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        AllowDuplicateProperties = false,
        Converters = { new JsonStringEnumConverter() },
    };

    static readonly Dictionary<Type, object> Loaded = [];

    /// <summary>Gives the text of the document of that name; null when the build has none.</summary>
    internal static Func<string, string?> Resources { get; set; } = static _ => null;

    /// <summary>The name of a class's document: its own, without "Asset" at the end.</summary>
    public static string GetAssetName(Type type) => type.Name.EndsWith(Suffix, StringComparison.Ordinal) ? type.Name[..^Suffix.Length] : type.Name;

    /// <summary>Reads a document strictly: a name that is unknown or stands twice is thrown like every other mistake.</summary>
    public static object? Parse(Type type, string text) => JsonSerializer.Deserialize(text, type, Options);

    internal static T? Load<T>() where T : SettingsAsset<T>
    {
        if (Loaded.TryGetValue(typeof(T), out object? known)) return (T)known;
        string name = GetAssetName(typeof(T));
        CoreLogger.Core.Info("Loading settings from " + name);
        if (Read<T>(name) is { } settings)
        {
            Loaded[typeof(T)] = settings;
            return settings;
        }
        return null;
    }

    internal static void Forget(Type type) => Loaded.Remove(type);

    internal static void Reset()
    {
        Loaded.Clear();
        Resources = static _ => null;
    }

    static T? Read<T>(string name) where T : SettingsAsset<T>
    {
        if (Resources(name) is not { } text)
        {
            SettingsLoadStatus status = SettingsLoadDiagnostics.TryDiagnoseRuntime(typeof(T), out string message);
            SettingsLoadDiagnostics.LogLoadFailure(typeof(T), status, message);
            return null;
        }
        try { return (T?)Parse(typeof(T), text); }
        catch (JsonException exception)
        {
            SettingsLoadDiagnostics.LogLoadFailure(typeof(T), SettingsLoadStatus.LoadFailed, $"{name} could not be read: {exception.Message}");
            return null;
        }
    }
}
