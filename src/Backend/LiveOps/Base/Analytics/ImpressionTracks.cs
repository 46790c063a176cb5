using System.Collections.ObjectModel;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.FeatureInstance.Internal;

/// <summary>
/// Brings the "tracks" of an impression event into the form of a JSON array. Such an event tells analytics that the player sees a live event, and its
/// tracks how far he has come in it.
/// </summary>
static class ImpressionTracks
{
    public const string Key = "tracks", Empty = "[]";

    /// <param name="json">An array, or an object that has one as its "tracks".</param>
    /// <param name="eventClass">The name of the impression event's class, for the log.</param>
    /// <param name="log">Hears why the tracks are missing.</param>
    public static string Normalize(string? json, string eventClass, LogCategory log)
    {
        if (string.IsNullOrWhiteSpace(json)) return Empty;
        try
        {
            if (json.AsSpan().TrimStart()[0] == '[')
            {
                JArray.Parse(json); // Fails when it isn't valid.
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

    /// <summary>An impression event's attributes, with these tracks in place of those that they may have.</summary>
    public static IReadOnlyDictionary<string, string> Align(IReadOnlyDictionary<string, string>? attributes, string tracksJson)
    {
        if (attributes != null && attributes.TryGetValue(Key, out string? known) && known == tracksJson) return attributes;
        return new ReadOnlyDictionary<string, string>(new Dictionary<string, string>(attributes ?? new Dictionary<string, string>()) { [Key] = tracksJson });
    }
}
