using System.Collections.ObjectModel;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.FeatureInstance.Internal;

/// <summary>The "tracks" of an impression event: a JSON array, whatever its caller has.</summary>
static class ImpressionTracks
{
    public const string Key = "tracks", Empty = "[]";

    /// <param name="json">An array, or an object that has one.</param>
    /// <param name="eventClass">Who asks, for the log.</param>
    /// <param name="log">Hears why the tracks are missing.</param>
    public static string Normalize(string? json, string eventClass, LogCategory log)
    {
        if (string.IsNullOrWhiteSpace(json)) return Empty;
        try
        {
            if (json.AsSpan().TrimStart()[0] == '[')
            {
                JArray.Parse(json);
                return json;
            }
            JToken? tracks = JObject.Parse(json)[Key];
            if (tracks is JArray array) return array.ToString(Formatting.None);
            log.Warn(tracks is null or { Type: JTokenType.Null }
                ? eventClass + ": tracks JSON missing 'tracks' array; using empty tracks."
                : $"{eventClass}: 'tracks' is not a JSON array (type={tracks.Type}); using empty tracks.");
        }
        catch (JsonException exception) { log.Warn($"{eventClass}: failed to parse tracks JSON (len={json.Length}): {exception.Message}"); }
        return Empty;
    }

    /// <summary>The attributes with these tracks.</summary>
    public static IReadOnlyDictionary<string, string> Align(IReadOnlyDictionary<string, string>? attributes, string tracksJson)
    {
        if (attributes != null && attributes.TryGetValue(Key, out string? known) && known == tracksJson) return attributes;
        return new ReadOnlyDictionary<string, string>(new Dictionary<string, string>(attributes ?? new Dictionary<string, string>()) { [Key] = tracksJson });
    }
}
