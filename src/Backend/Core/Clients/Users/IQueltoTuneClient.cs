namespace Quelto.Norvek;

/// <summary>A document of the remote configuration.</summary>
public class ConfigResponse
{
    public string? Id { get; set; }
    public string? Json { get; set; }
}

/// <summary>Reads the remote configuration: documents by which the publisher changes a game without a new version.</summary>
public interface IQueltoTuneClient : INorvekClient
{
    /// <summary>Only a server for developers allows it.</summary>
    Task<ConfigResponse> SetQueltoTuneConfigDebug(string id, string json, CancellationToken cancellationToken = default);
    Task<ConfigResponse> GetQueltoTuneConfig(string id, string featureId, CancellationToken cancellationToken = default);

    /// <summary>The document for all features when this one has none of its own.</summary>
    Task<ConfigResponse> GetQueltoTuneConfigWithFallback(string id, string featureId, CancellationToken cancellationToken = default);
}
