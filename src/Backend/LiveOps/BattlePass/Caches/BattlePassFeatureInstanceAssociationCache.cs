using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass.Internal;

/// <inheritdoc cref="IBattlePassFeatureInstanceAssociationCache"/>
sealed class BattlePassFeatureInstanceAssociationCache : FeatureInstanceAssociationCacheBase, IBattlePassFeatureInstanceAssociationCache;

static class BattlePassInstanceAssociationEntries
{
    /// <summary>A permanent battle pass runs under its container's id.</summary>
    public static List<FeatureInstanceContainerEntry> FromInstanceInfos(IReadOnlyList<BattlePassInstanceInfo>? instances) =>
    [
        .. (instances ?? []).Select(static instance => new FeatureInstanceContainerEntry(
            instance.ContainerId, instance.IsPermanent ? instance.ContainerId : instance.InstanceId ?? "", instance.IsPermanent, null, "")),
    ];
}
