using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace FrameWork;

/// <summary>How save records are written as JSON: compact, the same text each time, some of the storage's own members left out.</summary>
static class SaveJson
{
    /// <summary>For save files.</summary>
    public static readonly JsonSerializerSettings ForFiles = Without("_installationId");

    /// <summary>For comparing contents.</summary>
    public static readonly JsonSerializerSettings ForComparison = Without("sequence", "_installationId", "_ancestorHash");

    static JsonSerializerSettings Without(params string[] names) => new() { ContractResolver = new LeaveOut(names) };

    sealed class LeaveOut(string[] names) : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization) =>
            [.. base.CreateProperties(type, memberSerialization).Where(property => !names.Contains(property.PropertyName))];
    }
}
