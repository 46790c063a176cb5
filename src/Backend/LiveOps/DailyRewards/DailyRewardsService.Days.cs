namespace Quelto.Norvek.DailyRewards.Internal;

// For a game that stays open over midnight.
public sealed partial class DailyRewardsService
{
    CancellationTokenSource? _periodicSyncCts;
    Task _periodicSyncLoopTask = Task.CompletedTask;

    internal TimeProvider Clock { get; init; } = TimeProvider.System;
    internal Task PeriodicSyncLoopTask => _periodicSyncLoopTask;

    public bool IsPeriodicSyncActive => _periodicSyncCts != null;

    public void EnablePeriodicSync(float intervalSeconds)
    {
        if (intervalSeconds <= 0) throw new ArgumentOutOfRangeException(nameof(intervalSeconds), intervalSeconds, "Interval must be positive.");
        DisablePeriodicSync();
        _periodicSyncCts = new();
        _periodicSyncLoopTask = SyncPeriodicallyAsync(_periodicSyncLoopTask, TimeSpan.FromMilliseconds(Math.Max(1, (int)(intervalSeconds * 1000))), _periodicSyncCts.Token);
    }

    public void DisablePeriodicSync()
    {
        _periodicSyncCts?.Cancel();
        _periodicSyncCts = null;
    }

    public bool IsNewDay(CycleTiming? currentCycleTiming, int cycleDurationSecs, long elapsedSecondsSinceTimingCaptured)
    {
        if (cycleDurationSecs < 1 || elapsedSecondsSinceTimingCaptured < 1 || currentCycleTiming == null) return false;
        long end = currentCycleTiming.EndDeltaSeconds;
        return elapsedSecondsSinceTimingCaptured >= (end < 0 ? -end : cycleDurationSecs - end % cycleDurationSecs);
    }

    public bool IsNewDay(CycleTiming? currentCycleTiming, int cycleDurationSecs, DateTime timingCapturedAtUtc, DateTime nowUtc) =>
        IsNewDay(currentCycleTiming, cycleDurationSecs, (long)Math.Floor((nowUtc - timingCapturedAtUtc).TotalSeconds));

    /// <summary>Never fails.</summary>
    async Task SyncPeriodicallyAsync(Task lastLoop, TimeSpan interval, CancellationToken end)
    {
        await lastLoop;
        while (!end.IsCancellationRequested)
        {
            try
            {
                await Task.Delay(interval, Clock, end);
                await SyncAllAsync(end);
            }
            catch (OperationCanceledException) when (end.IsCancellationRequested) { }
            catch (Exception exception) { Log.Warn("Periodic sync failed: " + exception.Message); }
        }
    }
}
