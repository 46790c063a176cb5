namespace Quelto.Norvek.FeatureInstance;

/// <summary>Asks the backend which live events are scheduled for the player.</summary>
public interface IFeatureInstanceClient : INorvekClient
{
    Task<FeatureInstanceListResult> List(CancellationToken cancellationToken = default);
}

/// <summary>Changes the schedule, for testers. The backend allows it only when it runs for debugging.</summary>
public interface IFeatureInstanceDebugClient : INorvekClient
{
    Task DebugEnd(string instanceId, CancellationToken cancellationToken = default);
    Task<FeatureInstanceConfig?> UpsertConfig(FeatureInstanceConfig config, CancellationToken cancellationToken = default);
    Task DeleteConfig(string configId, CancellationToken cancellationToken = default);

    /// <summary>Makes containers, which are places in the schedule, belong to another one.</summary>
    Task DebugSetParent(IEnumerable<string> containerIds, string parentContainerId, CancellationToken cancellationToken = default);
}
