/*
 * Converts between JSON text, Newtonsoft's tree and protobuf's Struct. StructFromJson and
 * JsonFromStruct stand at the text end, where they log a failure and return an empty result; the
 * methods for trees and tokens let exceptions through to their caller. Objects and arrays are
 * followed by recursion through ValueFromJToken and JTokenFromValue.
 */
using System.Globalization;
using Google.Protobuf.WellKnownTypes;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quelto.Norvek;

/// <summary>Free-form data between the wire and JSON.</summary>
public static partial class ProtobufExtensions
{
    /// <summary>Text that can't be read is logged and gives an empty object.</summary>
    public static Struct StructFromJson(string? json)
    {
        // Null and empty text count as no data and aren't logged; text of blanks only goes on to
        // Parse, fails there and is logged.
        if (string.IsNullOrEmpty(json)) return new();
        try { return StructFromJObject(Parse(json)); }
        catch (Exception exception)
        {
            NorvekLogger.Server.Error("Failed to parse JSON to cloud data: " + exception.Message);
            return new();
        }
    }

    public static Struct StructFromJObject(JObject? json) =>
        Build((json ?? []).Properties().Select(static member => KeyValuePair.Create(member.Name, ValueFromJToken(member.Value))));

    public static string JsonFromStruct(Struct? source)
    {
        if (source == null || source.Fields.Count == 0) return "{}";
        try { return JObjectFromStruct(source).ToString(Formatting.Indented); }
        catch (Exception exception)
        {
            NorvekLogger.Server.Error("Failed to convert Struct to JSON: " + exception.Message);
            return "{}";
        }
    }

    public static JObject JObjectFromStruct(Struct? source)
    {
        JObject json = [];
        if (source == null) return json;
        foreach ((string name, Value value) in source.Fields) json[name] = JTokenFromValue(value);
        return json;
    }

    /// <summary>
    /// Numbers become doubles, exact for integers up to 2^53: 9007199254740993 arrives as
    /// 9007199254740992. Kinds without a case of their own, such as dates in a tree that a caller
    /// built, travel as text from PlainText.
    /// </summary>
    public static Value ValueFromJToken(JToken? token) => token?.Type switch
    {
        null or JTokenType.Null => Value.ForNull(),
        JTokenType.Object => Value.ForStruct(StructFromJObject((JObject)token)),
        JTokenType.Array => Value.ForList([.. token.Select(ValueFromJToken)]),
        JTokenType.Integer or JTokenType.Float => Value.ForNumber(token.ToObject<double>()),
        JTokenType.String => Value.ForString(token.Value<string>()),
        JTokenType.Boolean => Value.ForBool(token.Value<bool>()),
        JTokenType.Bytes => token.Value<byte[]>() is { } bytes ? WrapBytes(bytes) : Value.ForNull(),
        _ => Value.ForString(PlainText(token)),
    };

    /// <summary>
    /// The case for wrapped bytes must stand before the one for structs, or the wrapper would come
    /// out as an object. Bytes leave as a plain base64 string, so reading that JSON again gives a
    /// text and not bytes. A whole number comes out as a double, 5 as 5.0, and an unset kind as
    /// null.
    /// </summary>
    public static JToken JTokenFromValue(Value? value) => value?.KindCase switch
    {
        Value.KindOneofCase.NumberValue => new JValue(value.NumberValue),
        Value.KindOneofCase.StringValue => new JValue(value.StringValue),
        Value.KindOneofCase.BoolValue => new JValue(value.BoolValue),
        Value.KindOneofCase.StructValue when TryUnwrapBytes(value.StructValue, out byte[]? bytes) => new JValue(Convert.ToBase64String(bytes)),
        Value.KindOneofCase.StructValue => JObjectFromStruct(value.StructValue),
        Value.KindOneofCase.ListValue => new JArray(value.ListValue.Values.Select(JTokenFromValue)),
        _ => JValue.CreateNull(),
    };

    /// <summary>Text that looks like a date stays the text that it is.</summary>
    static JObject Parse(string json)
    {
        using JsonTextReader reader = new(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        // Reads one object and throws when the text begins with anything else, such as an array;
        // StructFromJson turns that into its empty result.
        JObject parsed = JObject.Load(reader);
        while (reader.Read()) { } // Throws when something stands behind the object.
        return parsed;
    }

    /// <summary>Dates in ISO 8601; the same on every device.</summary>
    static string PlainText(JToken token) => token switch
    {
        JValue { Value: DateTime or DateTimeOffset } date => ((IFormattable)date.Value).ToString("o", CultureInfo.InvariantCulture),
        JValue value => Convert.ToString(value.Value, CultureInfo.InvariantCulture) ?? "",
        _ => token.ToString(Formatting.None),
    };
}
