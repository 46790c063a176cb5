using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass;

/// <summary>One scheduled run of the battle pass, as the backend lists it.</summary>
public class BattlePassInstanceInfo
{
    public string ContainerId { get; set; } = "";

    /// <summary>Null for a permanent one.</summary>
    public string? InstanceId { get; set; }

    /// <summary>The name of the state, for those who have no <see cref="StateKind"/>.</summary>
    public string? State { get; set; }
    public FeatureState? StateKind { get; set; }
    public bool IsPermanent { get; set; }

    public FeatureState? GetResolvedLifecycleState() => StateKind ?? (Enum.TryParse(State, out FeatureState state) ? state : null);
}
