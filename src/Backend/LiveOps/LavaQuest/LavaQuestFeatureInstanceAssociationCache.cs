using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>
/// Knows for analytics under which id the lava quest is on in each of its containers, which are places in the server's schedule.
/// </summary>
interface ILavaQuestFeatureInstanceAssociationCache
{
    bool TryGetInstanceId(string? containerId, [NotNullWhen(true)] out string? instanceId);
    void Clear();
}

sealed class LavaQuestFeatureInstanceAssociationCache : FeatureInstanceAssociationCacheBase, ILavaQuestFeatureInstanceAssociationCache;
