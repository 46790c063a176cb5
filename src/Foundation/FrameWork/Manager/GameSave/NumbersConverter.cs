using System.Globalization;
using System.Runtime.InteropServices;
using Newtonsoft.Json;

namespace FrameWork;

/// <summary>
/// Writes the commonest collections of the records without an object for each number: all records become text every few seconds, also in battle.
/// </summary>
sealed class NumbersConverter : JsonConverter
{
    /// <summary>The keys are ids of rows, so there is an end to them.</summary>
    static readonly Dictionary<int, string> keys = [];

    public override bool CanRead => false;

    public override bool CanConvert(Type type) =>
        type == typeof(List<int>) || type == typeof(int[]) || type == typeof(Dictionary<int, int>) || type == typeof(Dictionary<int, bool>);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        if (value is int[] or List<int>)
        {
            writer.WriteStartArray();
            foreach (int number in value is int[] array ? array : CollectionsMarshal.AsSpan((List<int>)value)) writer.WriteValue(number);
            writer.WriteEndArray();
            return;
        }
        writer.WriteStartObject();
        if (value is Dictionary<int, int> numbers)
        {
            foreach ((int key, int number) in numbers)
            {
                writer.WritePropertyName(TextOf(key));
                writer.WriteValue(number);
            }
        }
        else if (value is Dictionary<int, bool> flags)
        {
            foreach ((int key, bool flag) in flags)
            {
                writer.WritePropertyName(TextOf(key));
                writer.WriteValue(flag);
            }
        }
        writer.WriteEndObject();
    }

    public override object ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer) => throw new NotSupportedException();

    static string TextOf(int key) => keys.TryGetValue(key, out string? text) ? text : keys[key] = key.ToString(CultureInfo.InvariantCulture);
}
