using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek;

/// <summary>Waits for the network before the backend is asked.</summary>
public static class ConnectivityAwaiter
{
    /// <summary>Ends when the network is there, and also when the time is up: the caller looks again.</summary>
    public static async Task WaitForConnectedAsync(
        IConnectivityService? connectivity, int timeoutMs, CancellationToken cancellationToken, TimeProvider? clock = null)
    {
        cancellationToken.ThrowIfCancellationRequested();
        if (connectivity == null || timeoutMs <= 0 || connectivity.CurrentState == NetworkState.Connected) return;
        TaskCompletionSource connected = new(TaskCreationOptions.RunContinuationsAsynchronously);
        connectivity.OnConnectivityChanged += OnChanged;
        try
        {
            connectivity.StartMonitoring();
            OnChanged(connectivity.CurrentState);
            await connected.Task.WaitAsync(TimeSpan.FromMilliseconds(timeoutMs), clock ?? TimeProvider.System, cancellationToken).ConfigureAwait(false);
        }
        catch (TimeoutException) { }
        finally { connectivity.OnConnectivityChanged -= OnChanged; }

        void OnChanged(NetworkState state)
        {
            if (state == NetworkState.Connected) connected.TrySetResult();
        }
    }

    /// <summary>Waits out the pause between two tries of a call to the backend. When the network comes back it ends early and gives true.</summary>
    public static async Task<bool> PauseAsync(IConnectivityService? connectivity, Task pause, CancellationToken cancellationToken)
    {
        TaskCompletionSource back = new(TaskCreationOptions.RunContinuationsAsynchronously);
        if (connectivity != null) connectivity.OnConnectivityChanged += OnChanged;
        try
        {
            // Looks at the network at once: it may be gone without the system's knowledge.
            connectivity?.StartMonitoring();
            Task first = await Task.WhenAny(pause, back.Task).WaitAsync(cancellationToken).ConfigureAwait(false);
            await first.ConfigureAwait(false);
            return first == back.Task;
        }
        finally
        {
            if (connectivity != null) connectivity.OnConnectivityChanged -= OnChanged;
        }

        void OnChanged(NetworkState state)
        {
            if (state == NetworkState.Connected) back.TrySetResult();
        }
    }

    /// <summary>Waits out the pause between two tries, and then for the network if that is still gone. Both together have a limit.</summary>
    public static async Task WaitForRetryAsync(
        IConnectivityService? connectivity, Task pause, int capMs, string what, LogCategory log, CancellationToken cancellationToken, TimeProvider? clock = null)
    {
        DateTime deadline = StartCycleDeadlineUtc(capMs, clock);
        if (await PauseAsync(connectivity, pause, cancellationToken).ConfigureAwait(false)) return;
        int left = RemainingMs(deadline, clock);
        if (left <= 0 || connectivity is not { CurrentState: not NetworkState.Connected and var state }) return;
        log.Info($"{what} retry waiting on connectivity ({state}); up to {left}ms remaining in cycle budget (cap {capMs}ms).");
        await WaitForConnectedAsync(connectivity, left, cancellationToken, clock).ConfigureAwait(false);
    }

    /// <summary>When the next try has to come at the latest: a cycle is the pause before it with the wait for the network.</summary>
    public static DateTime StartCycleDeadlineUtc(int maxDelayMs, TimeProvider? clock = null) => Now(clock).AddMilliseconds(maxDelayMs);

    /// <summary>The time until that deadline, never below 0.</summary>
    public static int RemainingMs(DateTime cycleDeadlineUtc, TimeProvider? clock = null) =>
        Math.Max(0, (int)(cycleDeadlineUtc - Now(clock)).TotalMilliseconds);

    static DateTime Now(TimeProvider? clock) => (clock ?? TimeProvider.System).GetUtcNow().UtcDateTime;
}
