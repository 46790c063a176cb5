using System.Net.NetworkInformation;
using Quelto.Plimsa.Core.Extensions;

namespace Quelto.Plimsa.Core.Platform;

/// <summary>Asks whether the network is there: at the start, when the system changes its addresses, and again and again while it is gone.</summary>
/// <param name="isOnline">Without it the network counts as there.</param>
sealed class ConnectivityService(Func<Task<bool>>? isOnline) : IConnectivityService, IDisposable
{
    // Most lines are back within a minute or two. After that nobody is in such a hurry.
    const int QuickLooks = 100;
    static readonly TimeSpan QuickPause = TimeSpan.FromSeconds(1), LongPause = TimeSpan.FromSeconds(5);

    readonly Lock turn = new();
    CancellationTokenSource? looking;
    NetworkState state = isOnline == null ? NetworkState.Connected : NetworkState.Unknown;

    public event Action<NetworkState>? OnConnectivityChanged;

    public NetworkState CurrentState
    {
        get { lock (turn) return state; }
    }

    public void StartMonitoring()
    {
        if (isOnline == null) return;
        if (looking == null) NetworkChange.NetworkAddressChanged += OnAddressChanged;
        OnAddressChanged(this, EventArgs.Empty);
    }

    public void StopMonitoring()
    {
        NetworkChange.NetworkAddressChanged -= OnAddressChanged;
        Interlocked.Exchange(ref looking, null)?.Cancel();
    }

    public void Dispose() => StopMonitoring();

    void OnAddressChanged(object? sender, EventArgs args)
    {
        CancellationTokenSource fresh = new();
        Interlocked.Exchange(ref looking, fresh)?.Cancel();
        Look(fresh.Token).Forget();
    }

    async Task Look(CancellationToken token)
    {
        for (int looks = 1; ; looks++)
        {
            bool isConnected = await isOnline!().ConfigureAwait(false);
            if (token.IsCancellationRequested) return;
            Set(isConnected ? NetworkState.Connected : NetworkState.Disconnected);
            if (isConnected) return;
            await Task.Delay(looks < QuickLooks ? QuickPause : LongPause, CancellationToken.None).ConfigureAwait(false);
            if (token.IsCancellationRequested) return;
        }
    }

    void Set(NetworkState found)
    {
        lock (turn)
        {
            if (state == found) return;
            state = found;
        }
        OnConnectivityChanged?.Invoke(found);
    }
}
