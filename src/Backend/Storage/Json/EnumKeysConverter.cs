using System.Collections;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quelto.Norvek.Storage;

/// <summary>
/// Maps by enums, whose keys are written as names. An entry whose name this version doesn't know comes from a newer one on another device: the game doesn't see
/// it, but it is written back with the others. Without that, the whole record could not be read here, and would then be replaced.
/// </summary>
public sealed class EnumKeysConverter : JsonConverter
{
    // The entries that the game doesn't see, by the map that they belong to.
    static readonly ConditionalWeakTable<object, JObject> newer = [];

    public override bool CanConvert(Type objectType) =>
        objectType.IsGenericType && objectType.GetGenericTypeDefinition() == typeof(Dictionary<,>) && objectType.GenericTypeArguments[0].IsEnum;

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        IDictionaryEnumerator entries = ((IDictionary)value!).GetEnumerator();
        while (entries.MoveNext())
        {
            writer.WritePropertyName(entries.Key.ToString()!);
            serializer.Serialize(writer, entries.Value);
        }
        if (newer.TryGetValue(value, out JObject? others))
            foreach (JProperty entry in others.Properties()) entry.WriteTo(writer);
        writer.WriteEndObject();
    }

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null) return null;
        if (reader.TokenType != JsonToken.StartObject) throw new JsonSerializationException($"Unexpected token type '{reader.TokenType}' when parsing a map.");
        bool isKept = existingValue != null && serializer.ObjectCreationHandling != ObjectCreationHandling.Replace;
        IDictionary map = (IDictionary)(isKept ? existingValue : Activator.CreateInstance(objectType))!;
        JObject others = [];
        while (reader.Read() && reader.TokenType == JsonToken.PropertyName)
        {
            string name = (string)reader.Value!;
            reader.Read();
            if (Enum.TryParse(objectType.GenericTypeArguments[0], name, true, out object? key))
                map[key] = serializer.Deserialize(reader, objectType.GenericTypeArguments[1]);
            else others[name] = JToken.ReadFrom(reader);
        }
        if (others.Count > 0) newer.AddOrUpdate(map, others);
        return map;
    }
}
