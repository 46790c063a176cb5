namespace Quelto.Norvek.FeatureInstance;

/// <summary>A container of a live event: a place in the backend's schedule where it is on for the player.</summary>
/// <param name="InstanceId">The id of the event's run there; the container's own when the event is always on.</param>
/// <param name="StateKind">Null when the event is always on.</param>
public readonly record struct FeatureInstanceContainerEntry(
    string ContainerId, string InstanceId, bool IsPermanent, FeatureState? StateKind, string ConfigVersion);

/// <summary>Picks one live event's containers out of the schedule.</summary>
public static class FeatureInstanceContainerFilter
{
    public static IEnumerable<FeatureInstanceContainerEntry> Enumerate(FeatureInstanceListResult? result, string featureId)
    {
        foreach (FeatureInstance instance in result?.Instances ?? [])
            if (Matches(instance.FeatureId, instance.ContainerId, featureId))
                yield return new(instance.ContainerId!, instance.InstanceId ?? "", false, instance.State, instance.ConfigVersion ?? "");
        foreach (PermanentInstance instance in result?.PermanentInstances ?? [])
            if (Matches(instance.FeatureId, instance.ContainerId, featureId))
                yield return new(instance.ContainerId!, instance.ContainerId!, true, null, instance.ConfigVersion ?? "");
    }

    public static bool Matches(string? entryFeatureId, string? containerId, string targetFeatureId) =>
        entryFeatureId == targetFeatureId && !string.IsNullOrEmpty(containerId);
}
