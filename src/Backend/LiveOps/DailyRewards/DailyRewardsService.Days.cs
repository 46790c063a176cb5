namespace Quelto.Norvek.DailyRewards.Internal;

// For a game that stays open over midnight: the backend has to hear that the player is here on the new day, or he gets no reward
// for it.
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
        TimeSpan interval = TimeSpan.FromMilliseconds(Math.Max(1, (int)(intervalSeconds * 1000)));
        _periodicSyncLoopTask = SyncPeriodicallyAsync(_periodicSyncLoopTask, interval, _periodicSyncCts.Token);
    }

    public void DisablePeriodicSync()
    {
        _periodicSyncCts?.Cancel();
        _periodicSyncCts = null;
    }

    public bool IsNewDay(CycleTiming? currentCycleTiming, int cycleDurationSecs, long elapsedSecondsSinceTimingCaptured)
    {
        if (cycleDurationSecs < 1 || elapsedSecondsSinceTimingCaptured < 1 || currentCycleTiming == null) return false;
        long sinceEnd = currentCycleTiming.EndDeltaSeconds;
        // A day that was over already when its timing came is followed by others of the same length.
        long untilNextDay = sinceEnd < 0 ? -sinceEnd : cycleDurationSecs - sinceEnd % cycleDurationSecs;
        return elapsedSecondsSinceTimingCaptured >= untilNextDay;
    }

    public bool IsNewDay(CycleTiming? currentCycleTiming, int cycleDurationSecs, DateTime timingCapturedAtUtc, DateTime nowUtc) =>
        IsNewDay(currentCycleTiming, cycleDurationSecs, (long)Math.Floor((nowUtc - timingCapturedAtUtc).TotalSeconds));

    /// <summary>Begins when the loop before it has ended. It never fails.</summary>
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
