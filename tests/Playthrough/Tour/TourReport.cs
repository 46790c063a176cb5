using System.Text.Json;
using System.Text.Json.Serialization;

namespace Playthrough;

/// <summary>What a visitor found of the features that are open to him.</summary>
sealed record TourReport(List<TourReport.Visit> Tour, int Errors)
{
    static readonly JsonSerializerOptions Options = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    [JsonIgnore]
    public bool IsFine => Errors == 0 && Tour.Count > 0 && Tour.TrueForAll(static visit => visit.Ok);

    public override string ToString() => JsonSerializer.Serialize(this, Options);

    public readonly record struct Visit(string Feature, bool Ok, string Note);
}
