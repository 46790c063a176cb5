/*
 * Hands a tester's changes on to the debug client, after EnsureInitialized, and returns the
 * client's task as it is. The list that FeatureInstanceService caches isn't touched by this, so a
 * change shows there only once that list is fetched anew.
 */
using Quelto.Norvek.Internal;

namespace Quelto.Norvek.FeatureInstance.Internal;

/// <inheritdoc cref="IFeatureInstanceDebugService"/>
public sealed class FeatureInstanceDebugService : IFeatureInstanceDebugService
{
    readonly IFeatureInstanceDebugClient _client;

    public FeatureInstanceDebugService(IFeatureInstanceDebugClient client)
    {
        ArgumentNullException.ThrowIfNull(client);
        _client = client;
    }

    /// <summary>
    /// This isn't async, so anything EnsureInitialized throws reaches the caller at once, while a
    /// failed argument check in the client comes with the task.
    /// </summary>
    public Task DebugEndAsync(string instanceId, CancellationToken cancellationToken = default) =>
        _client.EnsureInitialized().DebugEnd(instanceId, cancellationToken);

    public Task<FeatureInstanceConfig?> UpsertConfigAsync(FeatureInstanceConfig config, CancellationToken cancellationToken = default) =>
        _client.EnsureInitialized().UpsertConfig(config, cancellationToken);

    public Task DeleteConfigAsync(string configId, CancellationToken cancellationToken = default) =>
        _client.EnsureInitialized().DeleteConfig(configId, cancellationToken);

    public Task DebugSetParentAsync(IEnumerable<string> containerIds, string parentContainerId, CancellationToken cancellationToken = default) =>
        _client.EnsureInitialized().DebugSetParent(containerIds, parentContainerId, cancellationToken);
}
