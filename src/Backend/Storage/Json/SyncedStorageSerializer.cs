using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Quelto.Norvek.Storage;

/// <summary>
/// Storage objects as JSON. The local form is the text of their files; the remote form, which the backend gets and contents are compared by, lacks what only
/// matters on this device. Texts may be worked on anywhere; an object that the game holds only on the main thread.
/// </summary>
public static class SyncedStorageSerializer
{
    public const string SequenceJsonKey = "sequence", InstallationIdJsonKey = "_installationId", AncestorHashJsonKey = "_ancestorHash";

    static readonly ScopedContractResolver RemoteContracts = new(false);
    static readonly JsonSerializerSettings _settings = Make(new ScopedContractResolver(true), ObjectCreationHandling.Auto);
    static readonly JsonSerializerSettings _cachePopulateSettings = Make(_settings.ContractResolver!, ObjectCreationHandling.Replace);
    static readonly JsonSerializer _serializer = JsonSerializer.Create(_settings);

    public static string SerializeForLocal(IStorageObject obj) => JsonConvert.SerializeObject(obj, _settings);
    public static JObject SerializeForRemote(IStorageObject obj) => ToRemote(SerializeForLocal(obj), obj.GetType());

    /// <summary>The remote form of an object whose local form is at hand.</summary>
    public static JObject ToRemote(string localJson, Type type)
    {
        JObject json = Parse(localJson)!;
        JsonPropertyCollection remote = MembersOf(ResolveRemoteContract(type));
        foreach (JsonProperty member in MembersOf(_settings.ContractResolver!.ResolveContract(type)))
            if (!remote.Contains(member.PropertyName!)) json.Remove(member.PropertyName!);
        return json;

        static JsonPropertyCollection MembersOf(JsonContract contract) => ((JsonObjectContract)contract).Properties;
    }

    /// <summary>Nobody has changed the object since this device and the backend agreed on it.</summary>
    public static bool IsUnchangedSinceAncestor(IStorageObject obj) => IsAncestor(obj, obj);

    /// <summary>Whether an object has the content on which this device and the backend agreed last.</summary>
    /// <param name="obj">Any copy of the record, such as the backend's.</param>
    /// <param name="device">This device's copy, which remembers that content by its hash.</param>
    public static bool IsAncestor(IStorageObject obj, IStorageObject? device) =>
        !string.IsNullOrEmpty(device?.AncestorHash) && device.AncestorHash == CanonicalJson.ComputeAncestorHash(obj);

    public static JsonContract ResolveRemoteContract(Type type) => RemoteContracts.ResolveContract(type);

    [return: NotNullIfNotNull(nameof(json))]
    public static object? Deserialize(Type type, JObject? json) => json?.ToObject(type, _serializer);
    public static T? Deserialize<T>(JObject? json) => json == null ? default : json.ToObject<T>(_serializer);
    public static object? Deserialize(Type type, string json) => JsonConvert.DeserializeObject(json, type, _settings);
    public static T? Deserialize<T>(string json) => JsonConvert.DeserializeObject<T>(json, _settings);

    /// <summary>The backend's members over the device's own; the device keeps what only matters here.</summary>
    public static object? DeserializeAndMerge(Type type, string? localJson, JObject? remote)
    {
        JObject merged = Parse(localJson) ?? [];
        foreach (JProperty member in remote?.Properties() ?? []) merged[member.Name] = member.Value.DeepClone();
        RestoreBaseLocalOnlyKeys(merged, Parse(localJson));
        return Deserialize(type, merged);
    }

    public static T? DeserializeAndMerge<T>(string? localJson, JObject? remote) => (T?)DeserializeAndMerge(typeof(T), localJson, remote);
    public static T? DeserializeAndMerge<T>(string? localJson, string? remoteJson) => (T?)DeserializeAndMerge(typeof(T), localJson, remoteJson);
    public static object? DeserializeAndMerge(Type type, string? localJson, string? remoteJson) => DeserializeAndMerge(type, localJson, Parse(remoteJson));

    public static void RestoreBaseLocalOnlyKeys(JObject? merged, JObject? local)
    {
        if (merged == null) return;
        foreach (string key in (string[])[SequenceJsonKey, InstallationIdJsonKey, AncestorHashJsonKey]) RestoreLocalKey(merged, local, key);
    }

    /// <summary>Puts the device's own value in the place of a foreign one. Capital and small letters of the key are the same.</summary>
    public static void RestoreLocalKey(JObject merged, JObject? local, string key)
    {
        foreach (JProperty foreign in merged.Properties().Where(property => property.Name.Equals(key, StringComparison.OrdinalIgnoreCase)).ToArray()) foreign.Remove();
        if (local?.GetValue(key, StringComparison.OrdinalIgnoreCase) is { } own) merged[key] = own.DeepClone();
    }

    /// <summary>Gives an object that somebody holds the content of another one. Its lists and maps are new ones then.</summary>
    public static void RefreshCachedInstance(IStorageObject target, IStorageObject source) =>
        JsonConvert.PopulateObject(SerializeForLocal(source), target, _cachePopulateSettings);

    /// <summary>Local forms by their keys.</summary>
    internal static string SerializeSet(Dictionary<string, string> texts) => JsonConvert.SerializeObject(texts);
    internal static Dictionary<string, string> DeserializeSet(string json) => JsonConvert.DeserializeObject<Dictionary<string, string>>(json, _settings)!;

    static JObject? Parse(string? json) => string.IsNullOrEmpty(json) ? null : JsonConvert.DeserializeObject<JObject>(json, _settings);

    /// <summary>Text that looks like a date stays the text that it is.</summary>
    static JsonSerializerSettings Make(IContractResolver contracts, ObjectCreationHandling creation) => new()
    {
        ContractResolver = contracts,
        ObjectCreationHandling = creation,
        DateParseHandling = DateParseHandling.None,
        Converters = { new CustomJsonConverter(), new EnumKeysConverter() },
    };
}
