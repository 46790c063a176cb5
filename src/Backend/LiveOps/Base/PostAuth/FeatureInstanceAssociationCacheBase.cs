using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek.FeatureInstance;

/// <summary>Which run of a live event goes on in which container. Any thread may ask.</summary>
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

    /// <summary>Takes the place of all it knew. What is always on never hides a run of its own time.</summary>
    public void UpdateFromList(IEnumerable<FeatureInstanceContainerEntry>? entries)
    {
        Dictionary<string, string> instanceIds = [];
        foreach (FeatureInstanceContainerEntry entry in entries ?? [])
            if (!entry.IsPermanent || !instanceIds.ContainsKey(entry.ContainerId)) instanceIds[entry.ContainerId] = entry.InstanceId;
        _instanceIds = instanceIds;
    }

    public void Clear() => UpdateFromList([]);
}
