using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.DailyRewards;

/// <summary>Knows which run of the daily rewards goes on in which container, a place in the backend's schedule. Analytics name the run.</summary>
public interface IDailyRewardFeatureInstanceAssociationCache
{
    bool TryGetInstanceId(string? containerId, [NotNullWhen(true)] out string? instanceId);
    void Clear();
}

/// <inheritdoc cref="IDailyRewardFeatureInstanceAssociationCache"/>
public sealed class DailyRewardFeatureInstanceAssociationCache : FeatureInstanceAssociationCacheBase, IDailyRewardFeatureInstanceAssociationCache;
