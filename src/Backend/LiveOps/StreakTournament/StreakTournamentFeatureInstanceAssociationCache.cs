using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <summary>Which run of the event goes on in which container, for analytics.</summary>
interface IStreakTournamentFeatureInstanceAssociationCache
{
    bool TryGetInstanceId(string? containerId, [NotNullWhen(true)] out string? instanceId);
    void Clear();
}

sealed class StreakTournamentFeatureInstanceAssociationCache : FeatureInstanceAssociationCacheBase, IStreakTournamentFeatureInstanceAssociationCache;
