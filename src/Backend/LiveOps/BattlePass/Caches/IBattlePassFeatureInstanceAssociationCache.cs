using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek.BattlePass;

/// <summary>Knows which season of the battle pass runs in which container, a place in the backend's schedule. Analytics name the season.</summary>
public interface IBattlePassFeatureInstanceAssociationCache
{
    bool TryGetInstanceId(string? containerId, [NotNullWhen(true)] out string? instanceId);
    void Clear();
}
