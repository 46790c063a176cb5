namespace Quelto.Norvek.FeatureInstance;

/// <summary>The live events that the backend has scheduled for the player.</summary>
public interface IFeatureInstanceService
{
    bool IsReady { get; }

    /// <summary>Asks the backend once for each sign-in.</summary>
    Task<FeatureInstanceListResult> List(CancellationToken cancellationToken = default);

    /// <summary>
    /// Tells when the event in a container, a place in the schedule, begins and ends. False before the backend has answered, and for events that are always on.
    /// </summary>
    bool TryGetTiming(string? containerId, out FeatureInstanceTiming timing);

    /// <summary>Makes the next call ask the backend.</summary>
    void InvalidateListCache();
}

/// <inheritdoc cref="IFeatureInstanceDebugClient"/>
public interface IFeatureInstanceDebugService
{
    Task DebugEndAsync(string instanceId, CancellationToken cancellationToken = default);
    Task<FeatureInstanceConfig?> UpsertConfigAsync(FeatureInstanceConfig config, CancellationToken cancellationToken = default);
    Task DeleteConfigAsync(string configId, CancellationToken cancellationToken = default);
    Task DebugSetParentAsync(IEnumerable<string> containerIds, string parentContainerId, CancellationToken cancellationToken = default);
}
