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

    public static DateTime StartCycleDeadlineUtc(int maxDelayMs, TimeProvider? clock = null) => Now(clock).AddMilliseconds(maxDelayMs);

    /// <summary>Never below 0.</summary>
    public static int RemainingMs(DateTime cycleDeadlineUtc, TimeProvider? clock = null) =>
        Math.Max(0, (int)(cycleDeadlineUtc - Now(clock)).TotalMilliseconds);

    static DateTime Now(TimeProvider? clock) => (clock ?? TimeProvider.System).GetUtcNow().UtcDateTime;
}
