using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <summary>
/// Knows for analytics under which id the streak tournament is on in each of its containers, which are places in the server's schedule.
/// </summary>
interface IStreakTournamentFeatureInstanceAssociationCache
{
    bool TryGetInstanceId(string? containerId, [NotNullWhen(true)] out string? instanceId);
    void Clear();
}

sealed class StreakTournamentFeatureInstanceAssociationCache : FeatureInstanceAssociationCacheBase, IStreakTournamentFeatureInstanceAssociationCache;
