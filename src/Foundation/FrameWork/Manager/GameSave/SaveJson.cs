using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Quelto.Norvek.Storage;

namespace FrameWork;

/// <summary>How save records are written as JSON: compact, the same text each time, some of the storage's own members left out.</summary>
public static class SaveJson
{
    static readonly string[] StorageMembers = ["sequence", "_installationId", "_ancestorHash"];

    /// <summary>How save files are written.</summary>
    public static readonly JsonSerializerSettings ForFiles = Without("_installationId");

    /// <summary>Text that looks like a date stays the text that it is.</summary>
    public static readonly JsonSerializerSettings ForReading = new() { DateParseHandling = DateParseHandling.None, Converters = { new EnumKeysConverter() } };

    /// <summary>How records are written whose contents are compared.</summary>
    public static readonly JsonSerializerSettings ForComparison = Without(StorageMembers);

    /// <summary>False when most members of the text are another record's: its file has come to the wrong name.</summary>
    public static bool IsRecordOf(Type type, string json)
    {
        JsonPropertyCollection members = ((JsonObjectContract)ForFiles.ContractResolver!.ResolveContract(type)).Properties;
        int own = 0, foreign = 0;
        using JsonTextReader reader = new(new StringReader(json));
        while (reader.Read())
        {
            if (reader.TokenType != JsonToken.PropertyName || reader.Depth != 1) continue;
            string name = (string)reader.Value!;
            if (!StorageMembers.Contains(name)) _ = members.Contains(name) ? own++ : foreign++;
        }
        return foreign <= own;
    }

    /// <summary>
    /// Lets the serialiser learn the records' members, which takes longer than reading the records. It needs no main thread: the
    /// objects that it practises on are blank, and nobody sees them.
    /// </summary>
    public static void Practise(IEnumerable<Type> types)
    {
        foreach (Type type in types)
        {
            object blank = RuntimeHelpers.GetUninitializedObject(type);
            string json = JsonConvert.SerializeObject(blank, ForFiles);
            IsRecordOf(type, AESCryptUtils.DecryptS2S(AESCryptUtils.EncryptS2S(json, ""), ""));
            JsonConvert.PopulateObject(json, blank, ForFiles);
        }
    }

    static JsonSerializerSettings Without(params string[] names) =>
        new() { ContractResolver = new LeaveOut(names), Converters = { new NumbersConverter(), new EnumKeysConverter() } };

    sealed class LeaveOut(string[] names) : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization) =>
            [.. base.CreateProperties(type, memberSerialization).Where(property => !names.Contains(property.PropertyName))];
    }
}
