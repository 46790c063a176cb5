using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass;

/// <summary>Which battle pass the player sees, and why.</summary>
/// <param name="RunningOrPermanentSlotId">The container of a battle pass that goes on.</param>
/// <param name="FinishedSlotId">The container of one that is over.</param>
/// <param name="PreferredContainerId">The container that the player sees.</param>
/// <param name="ShouldNotifyFinishedOnly">There is only one that is over: his last chance to claim.</param>
/// <param name="IsLifecycleUnspecified">None goes on and none is over.</param>
public readonly record struct BattlePassActiveContainerResolution(
    string? RunningOrPermanentSlotId, string? FinishedSlotId, string? PreferredContainerId, bool ShouldNotifyFinishedOnly, bool IsLifecycleUnspecified)
{
    public bool HasRunningAndFinishedSlots => !string.IsNullOrEmpty(RunningOrPermanentSlotId) && !string.IsNullOrEmpty(FinishedSlotId);
}

/// <summary>Chooses the battle pass that the player sees: one that goes on before one that is over, and that before any other.</summary>
public static class BattlePassInstanceSelection
{
    public static BattlePassActiveContainerResolution ResolveActiveContainer(IReadOnlyList<BattlePassInstanceInfo>? instances)
    {
        if (instances is not { Count: > 0 }) return default;
        string? running = null, finished = null;
        foreach (BattlePassInstanceInfo instance in instances)
        {
            switch (instance.IsPermanent ? FeatureState.Running : instance.GetResolvedLifecycleState())
            {
                case null: break; // The backend hasn't said how it stands.
                case FeatureState.Anticipation or FeatureState.Running: running ??= instance.ContainerId; break;
                case FeatureState.Finished: finished ??= instance.ContainerId; break;
                case { } state:
                    BattlePassLogger.Service.Warn(
                        $"Unexpected FeatureState '{state}' for container '{instance.ContainerId}'. Treating as non-preferential for active selection.");
                    break;
            }
        }
        bool isRunning = !string.IsNullOrEmpty(running), isFinished = !string.IsNullOrEmpty(finished);
        return new(
            running, finished, ComputePreferredId(instances, running, finished),
            ShouldNotifyFinishedOnly: isFinished && !isRunning, IsLifecycleUnspecified: !isFinished && !isRunning);
    }

    public static string? PickPreferredActiveContainerId(IReadOnlyList<BattlePassInstanceInfo>? instances) =>
        ResolveActiveContainer(instances).PreferredContainerId;

    public static string? ComputePreferredId(IReadOnlyList<BattlePassInstanceInfo> instances, string? runningId, string? finishedId)
    {
        if (!string.IsNullOrEmpty(runningId)) return runningId;
        if (!string.IsNullOrEmpty(finishedId)) return finishedId;
        return instances.Count > 0 && instances[0].ContainerId is { Length: > 0 } first ? first : null;
    }
}
