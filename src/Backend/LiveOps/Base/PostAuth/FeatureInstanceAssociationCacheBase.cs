using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek.FeatureInstance;

/// <summary>
/// Knows the id of the run that a live event has in each of its containers, which are places in the backend's schedule. Analytics name it. Any thread may ask.
/// </summary>
public abstract class FeatureInstanceAssociationCacheBase
{
    volatile Dictionary<string, string> _instanceIds = [];

    public int Count => _instanceIds.Count;
    public int GetCount() => Count;

    public bool TryGetInstanceId(string? containerId, [NotNullWhen(true)] out string? instanceId)
    {
        instanceId = null;
        return !string.IsNullOrEmpty(containerId) && _instanceIds.TryGetValue(containerId, out instanceId);
    }

    /// <summary>Forgets all that was known, and takes this. In a container that has both, a run counts more than what is always on.</summary>
    public void UpdateFromList(IEnumerable<FeatureInstanceContainerEntry>? entries)
    {
        Dictionary<string, string> instanceIds = [];
        foreach (FeatureInstanceContainerEntry entry in entries ?? [])
            if (!entry.IsPermanent || !instanceIds.ContainsKey(entry.ContainerId)) instanceIds[entry.ContainerId] = entry.InstanceId;
        _instanceIds = instanceIds;
    }

    public void Clear() => UpdateFromList([]);
}
