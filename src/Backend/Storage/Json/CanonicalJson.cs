using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Quelto.Plimsa.Core.Extensions;

namespace Quelto.Norvek.Storage;

/// <summary>Makes hashes that are equal when two contents mean the same, in whatever order their members and sets are written.</summary>
static class CanonicalJson
{
    /// <summary>The hash of the version that device and backend agree on.</summary>
    public static string? ComputeAncestorHash(JObject? remoteJson, Type recordType) =>
        remoteJson == null ? null : CanonicalizeJson(remoteJson, recordType)!.ToString(Formatting.None).ToSha1();

    public static string? ComputeAncestorHash(IStorageObject? obj) =>
        obj == null ? null : ComputeAncestorHash(SyncedStorageSerializer.SerializeForRemote(obj), obj.GetType());

    public static JToken? CanonicalizeJson(JToken? token, Type? recordType)
    {
        JsonContract? contract = ContractOf(recordType);
        return token switch
        {
            JObject json => new JObject(json.Properties().OrderBy(static member => member.Name, StringComparer.Ordinal)
                .Select(member => new JProperty(member.Name, CanonicalizeJson(member.Value, MemberType(contract, member.Name))))),
            JArray array => Canonicalize(array, contract as JsonArrayContract),
            _ => token?.DeepClone(),
        };
    }

    public static bool IsSetShapedType(Type? type) => type != null && (IsSet(type) || type.GetInterfaces().Any(IsSet));

    static bool IsSet(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ISet<>);

    static JArray Canonicalize(JArray array, JsonArrayContract? contract)
    {
        IEnumerable<JToken?> items = array.Select(item => CanonicalizeJson(item, contract?.CollectionItemType));
        return new(IsSetShapedType(contract?.UnderlyingType) ? items.OrderBy(static item => item!.ToString(Formatting.None), StringComparer.Ordinal) : items);
    }

    static Type? MemberType(JsonContract? contract, string name) => contract switch
    {
        JsonObjectContract members => members.Properties.GetClosestMatchProperty(name)?.PropertyType,
        JsonDictionaryContract map => map.DictionaryValueType,
        _ => null,
    };

    static JsonContract? ContractOf(Type? type)
    {
        try { return type == null ? null : SyncedStorageSerializer.ResolveRemoteContract(type); }
        catch (Exception exception)
        {
            CloudStorageLogger.Service.Warn(
                $"Failed to resolve remote contract for {type}; array elements will not be canonicalized. Error: {exception.Message}");
            return null;
        }
    }
}
