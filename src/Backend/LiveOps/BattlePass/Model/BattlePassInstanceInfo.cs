using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass;

/// <summary>One season of a battle pass, as the backend lists it, or a battle pass that is always on.</summary>
public class BattlePassInstanceInfo
{
    public string ContainerId { get; set; } = "";

    /// <summary>The season; null when the battle pass is always on.</summary>
    public string? InstanceId { get; set; }

    /// <summary>The name of the state, for those who have no <see cref="StateKind"/>.</summary>
    public string? State { get; set; }
    public FeatureState? StateKind { get; set; }
    public bool IsPermanent { get; set; }

    public FeatureState? GetResolvedLifecycleState() => StateKind ?? (Enum.TryParse(State, out FeatureState state) ? state : null);
}
