using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek.BattlePass;

/// <summary>Which season runs in which container, for analytics.</summary>
public interface IBattlePassFeatureInstanceAssociationCache
{
    bool TryGetInstanceId(string? containerId, [NotNullWhen(true)] out string? instanceId);
    void Clear();
}
