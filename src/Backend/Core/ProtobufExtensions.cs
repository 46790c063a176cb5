/*
 * Converts dictionaries, lists and single values to protobuf's Struct and Value and back.
 * ValueFromObject and ObjectFromValue choose by type or kind and hand containers to the dictionary
 * and list methods, which call them again for each member. The way back doesn't restore every
 * type: an int returns as a double and an enum as its name.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Google.Protobuf.WellKnownTypes;

namespace Quelto.Norvek;

/// <summary>
/// Free-form data between the wire and plain dictionaries. Numbers travel as doubles; bytes as an object whose only member holds
/// them in base64.
/// </summary>
public static partial class ProtobufExtensions
{
    /// <summary>
    /// Writing and recognising both rest on this key; with another one, wrappers written before
    /// would be read as ordinary objects.
    /// </summary>
    const string BytesKey = "@norvekbytes";

    public static Struct StructFromDict(IDictionary<string, object?>? values) =>
        Build((values ?? new Dictionary<string, object?>()).Select(static entry => KeyValuePair.Create(entry.Key, ValueFromObject(entry.Value))));

    /// <summary>
    /// Null entries become null Values because a protobuf map refuses null. Unlike StructFromDict,
    /// this method needs a dictionary that isn't null.
    /// </summary>
    public static Struct StructFromValueDict(IDictionary<string, Value?> values) =>
        Build(values.Select(static entry => KeyValuePair.Create(entry.Key, entry.Value ?? Value.ForNull())));

    public static Dictionary<string, object?> DictFromStruct(Struct? source) =>
        source?.Fields.ToDictionary(static field => field.Key, static field => ObjectFromValue(field.Value)) ?? [];

    /// <summary>
    /// The order of cases matters: strings, byte arrays and dictionaries are enumerable too and
    /// would end as lists if those cases came first. A Dictionary&lt;string, int&gt; matches
    /// neither dictionary case, so it is taken for a list and throws at its first pair, as does any
    /// type not named here, such as DateTime.
    /// </summary>
    public static Value ValueFromObject(object? value) => value switch
    {
        null => Value.ForNull(),
        bool flag => Value.ForBool(flag),
        string text => Value.ForString(text),
        System.Enum name => Value.ForString(name.ToString()),
        sbyte or byte or short or ushort or int or uint or long or ulong or float or double or decimal => Value.ForNumber(Convert.ToDouble(value)),
        byte[] bytes => WrapBytes(bytes),
        Value ready => ready,
        Struct members => Value.ForStruct(members),
        IDictionary<string, Value?> values => Value.ForStruct(StructFromValueDict(values)),
        IDictionary<string, object?> values => Value.ForStruct(StructFromDict(values)),
        IEnumerable<object?> items => ValueForList(items),
        IEnumerable items => ValueForNonGenericList(items),
        _ => throw new ArgumentException("Unsupported type: " + value.GetType().Name),
    };

    public static object? ObjectFromValue(Value? value) => value?.KindCase switch
    {
        null or Value.KindOneofCase.None or Value.KindOneofCase.NullValue => null,
        Value.KindOneofCase.NumberValue => value.NumberValue,
        Value.KindOneofCase.StringValue => value.StringValue,
        Value.KindOneofCase.BoolValue => value.BoolValue,
        Value.KindOneofCase.StructValue => TryUnwrapBytes(value.StructValue, out byte[]? bytes) ? bytes : DictFromStruct(value.StructValue),
        Value.KindOneofCase.ListValue => ListFromValue(value.ListValue),
        _ => throw new ArgumentException("Unsupported value kind: " + value.KindCase),
    };

    public static Value ValueForList(IEnumerable<object?> items) => Value.ForList([.. items.Select(ValueFromObject)]);
    /// <summary>
    /// Serves lists of value types such as List&lt;int&gt;, which don't count as
    /// IEnumerable&lt;object&gt;; Cast boxes each item.
    /// </summary>
    public static Value ValueForNonGenericList(IEnumerable items) => ValueForList(items.Cast<object?>());
    public static List<object?> ListFromValue(ListValue list) => [.. list.Values.Select(ObjectFromValue)];

    public static Value WrapBytes(byte[] bytes) => Value.ForStruct(new() { Fields = { [BytesKey] = Value.ForString(Convert.ToBase64String(bytes)) } });

    /// <summary>False for every object that isn't exactly such a wrapper.</summary>
    public static bool TryUnwrapBytes(Struct? source, [NotNullWhen(true)] out byte[]? bytes)
    {
        bytes = null;
        // For a null source the count is null, which differs from 1, so the method returns before
        // the source is used.
        if (source?.Fields.Count != 1 || !source.Fields.TryGetValue(BytesKey, out Value? value) || !value.HasStringValue) return false;
        // Text that isn't base64 leaves bytes null, and the object is then treated as ordinary
        // data.
        try { bytes = Convert.FromBase64String(value.StringValue); }
        catch (FormatException) { }
        return bytes != null;
    }

    static Struct Build(IEnumerable<KeyValuePair<string, Value>> fields)
    {
        Struct built = new();
        // Assigning by index lets the last of several equal names win, where Add would throw.
        foreach ((string name, Value value) in fields) built.Fields[name] = value;
        return built;
    }
}
