using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Engine;

namespace Quelto.Plimsa.Internal.Tune;

/// <summary>What the publisher has set for this player: one document with an object for each class of settings, of which it may set any field.</summary>
public static class QueltoTuneManager
{
    static readonly JsonSerializerOptions Options = new() { IncludeFields = true, Converters = { new JsonStringEnumConverter() } };

    /// <summary>How the file is read: whoever writes it may say why, as in all settings.</summary>
    static readonly JsonDocumentOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip };

    static JsonObject items = [];

    /// <summary>Takes over a document. A broken one is logged and changes nothing.</summary>
    public static void Load(string text)
    {
        try { items = JsonNode.Parse(text, documentOptions: Lenient)!.AsObject(); }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            Log.Error($"The publisher's settings could not be read: {exception.Message}");
        }
    }

    internal static T? GetItem<T>() where T : class
    {
        try { return items[typeof(T).Name].Deserialize<T>(Options); }
        catch (JsonException exception)
        {
            Log.Error($"The publisher's settings have no usable {typeof(T).Name}: {exception.Message}");
            return null;
        }
    }
}
