using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.DailyRewards;

/// <summary>Which run of the daily rewards goes on in which container.</summary>
public interface IDailyRewardFeatureInstanceAssociationCache
{
    bool TryGetInstanceId(string? containerId, [NotNullWhen(true)] out string? instanceId);
    void Clear();
}

/// <inheritdoc cref="IDailyRewardFeatureInstanceAssociationCache"/>
public sealed class DailyRewardFeatureInstanceAssociationCache : FeatureInstanceAssociationCacheBase, IDailyRewardFeatureInstanceAssociationCache;
