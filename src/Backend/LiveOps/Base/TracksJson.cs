using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.FeatureInstance;

/// <summary>The list of a feature's tracks that its analytics events carry as a text.</summary>
static class TracksJson
{
    public const string Empty = "[]";
    const string Key = "tracks";

    static readonly Dictionary<string, string> Nothing = [];

    /// <summary>The array itself, or the one that stands in an object under "tracks". What is neither becomes an empty one.</summary>
    public static string NormalizeOrEmpty(string? json, string eventName, LogCategory log)
    {
        if (string.IsNullOrWhiteSpace(json)) return Empty;
        try
        {
            if (Parse(json) is not JObject holder) return json;
            JToken? tracks = holder[Key];
            if (tracks is JArray) return tracks.ToString(Formatting.None);
            log.Warn(tracks is null or { Type: JTokenType.Null }
                ? $"{eventName}: tracks JSON missing 'tracks' array; using empty tracks."
                : $"{eventName}: 'tracks' is not a JSON array (type={tracks.Type}); using empty tracks.");
        }
        catch (JsonException exception) { log.Warn($"{eventName}: failed to parse tracks JSON (len={json.Length}): {exception.Message}"); }
        return Empty;
    }

    static JContainer Parse(string json)
    {
        using JsonTextReader reader = new(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        JContainer parsed = json.TrimStart()[0] == '[' ? JArray.Load(reader) : JObject.Load(reader);
        while (reader.Read()) { } // Anything behind it is an error.
        return parsed;
    }

    /// <summary>The attributes with these tracks among them.</summary>
    public static IReadOnlyDictionary<string, string> Align(IReadOnlyDictionary<string, string>? attributes, string tracksJson) =>
        attributes?.GetValueOrDefault(Key) == tracksJson ? attributes : new Dictionary<string, string>(attributes ?? Nothing) { [Key] = tracksJson }.AsReadOnly();
}
