using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Quelto.Norvek.Storage;

/// <summary>Says which members of a record are written. Some only matter on this device.</summary>
/// <param name="local">False leaves them out: what remains is what the backend gets.</param>
sealed class ScopedContractResolver(bool local) : DefaultContractResolver
{
    static readonly string[] LocalMembers = [nameof(IStorageObject.Sequence), nameof(IStorageObject.InstallationId), nameof(IStorageObject.AncestorHash)];

    protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization) =>
        [.. base.CreateProperties(type, memberSerialization).Where(property => local || !IsLocal(property))];

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        JsonProperty property = base.CreateProperty(member, memberSerialization);
        if (!local) property.ObjectCreationHandling = ObjectCreationHandling.Replace;
        return property;
    }

    static bool IsLocal(JsonProperty property) =>
        LocalMembers.Contains(property.UnderlyingName) && typeof(IStorageObject).IsAssignableFrom(property.DeclaringType);
}
