using System.Globalization;
using Newtonsoft.Json;

namespace Quelto.Norvek.Storage;

/// <summary>
/// Whole numbers and enums, forgivingly: all numbers come back from the backend as floating-point ones, and enums travel by their names.
/// </summary>
sealed class CustomJsonConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) =>
        Bare(objectType) is var type && (type.IsEnum || Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.UInt64);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => writer.WriteValue(value is Enum ? value.ToString() : value);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        Type type = Bare(objectType);
        if (reader.TokenType == JsonToken.Null)
            return type != objectType ? null : type.IsEnum ? Enum.ToObject(type, 0) : Convert.ChangeType(0, type, CultureInfo.InvariantCulture);
        if (type.IsEnum && reader.TokenType == JsonToken.Integer) return Enum.ToObject(type, reader.Value!);
        // A name that this version doesn't know becomes the lowest value.
        if (type.IsEnum && reader.Value is string name) return Enum.TryParse(type, name, true, out object? value) ? value : Enum.GetValues(type).GetValue(0);
        if (reader.TokenType is not (JsonToken.Integer or JsonToken.Float or JsonToken.String))
            throw new JsonSerializationException($"Unexpected token type '{reader.TokenType}' when parsing {(type.IsEnum ? "enum" : "number")}.");
        try { return Convert.ChangeType(reader.Value, type, CultureInfo.InvariantCulture); }
        catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException)
        {
            throw new JsonSerializationException($"Error converting value '{reader.Value}' to type '{type.Name}'.", exception);
        }
    }

    static Type Bare(Type type) => Nullable.GetUnderlyingType(type) ?? type;
}
