using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass;

/// <summary>Which container the player sees, and why.</summary>
public readonly record struct BattlePassActiveContainerResolution(
    string? RunningOrPermanentSlotId, string? FinishedSlotId, string? PreferredContainerId, bool ShouldNotifyFinishedOnly, bool IsLifecycleUnspecified)
{
    public bool HasRunningAndFinishedSlots => !string.IsNullOrEmpty(RunningOrPermanentSlotId) && !string.IsNullOrEmpty(FinishedSlotId);
}

/// <summary>Chooses among the listed runs: one that goes on before one that is over, and that before any other.</summary>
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
                case null: break;
                case FeatureState.Anticipation or FeatureState.Running: running ??= instance.ContainerId; break;
                case FeatureState.Finished: finished ??= instance.ContainerId; break;
                case { } state:
                    BattlePassLogger.Service.Warn(
                        $"Unexpected FeatureState '{state}' for container '{instance.ContainerId}'. Treating as non-preferential for active selection.");
                    break;
            }
        }
        bool isRunning = !string.IsNullOrEmpty(running), isFinished = !string.IsNullOrEmpty(finished);
        return new(running, finished, ComputePreferredId(instances, running, finished), isFinished && !isRunning, !isFinished && !isRunning);
    }

    public static string? PickPreferredActiveContainerId(IReadOnlyList<BattlePassInstanceInfo>? instances) =>
        ResolveActiveContainer(instances).PreferredContainerId;

    public static string? ComputePreferredId(IReadOnlyList<BattlePassInstanceInfo> instances, string? runningId, string? finishedId) =>
        !string.IsNullOrEmpty(runningId) ? runningId
        : !string.IsNullOrEmpty(finishedId) ? finishedId
        : instances.Count > 0 && instances[0].ContainerId is { Length: > 0 } first ? first
        : null;
}
