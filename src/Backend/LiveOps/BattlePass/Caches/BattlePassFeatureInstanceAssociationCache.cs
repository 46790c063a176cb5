using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>Knows which season of the battle pass runs in which container, a place in the backend's schedule. Analytics name the season.</summary>
sealed class BattlePassFeatureInstanceAssociationCache : FeatureInstanceAssociationCacheBase, IBattlePassFeatureInstanceAssociationCache;

/// <summary>Tells that cache what the backend has listed.</summary>
static class BattlePassInstanceAssociationEntries
{
    /// <summary>A battle pass that is always on has no season, and runs under its container's id.</summary>
    public static List<FeatureInstanceContainerEntry> FromInstanceInfos(IReadOnlyList<BattlePassInstanceInfo>? instances) =>
    [
        .. (instances ?? []).Select(static instance => new FeatureInstanceContainerEntry(
            instance.ContainerId, instance.IsPermanent ? instance.ContainerId : instance.InstanceId ?? "", instance.IsPermanent, null, "")),
    ];
}
