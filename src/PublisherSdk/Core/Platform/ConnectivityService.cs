using System.Net.NetworkInformation;
using Quelto.Plimsa.Core.Extensions;

namespace Quelto.Plimsa.Core.Platform;

/// <summary>Asks whether the network is there: at the start, when the system changes its addresses, and again and again while it is gone.</summary>
/// <param name="isOnline">Without it the network counts as there.</param>
sealed class ConnectivityService(Func<Task<bool>>? isOnline) : IConnectivityService, IDisposable
{
    static readonly TimeSpan PauseWhileGone = TimeSpan.FromSeconds(5);

    readonly Lock turn = new();
    CancellationTokenSource? monitoring;
    NetworkState state = isOnline == null ? NetworkState.Connected : NetworkState.Unknown;

    public event Action<NetworkState>? OnConnectivityChanged;

    public NetworkState CurrentState
    {
        get { lock (turn) return state; }
    }

    public void StartMonitoring()
    {
        if (isOnline == null || monitoring != null) return;
        monitoring = new();
        NetworkChange.NetworkAddressChanged += OnAddressChanged;
        Look(monitoring.Token).Forget();
    }

    public void StopMonitoring()
    {
        if (monitoring == null) return;
        NetworkChange.NetworkAddressChanged -= OnAddressChanged;
        monitoring.Cancel();
        monitoring = null;
    }

    public void Dispose() => StopMonitoring();

    void OnAddressChanged(object? sender, EventArgs args)
    {
        if (monitoring is { } current) Look(current.Token).Forget();
    }

    async Task Look(CancellationToken token)
    {
        while (!token.IsCancellationRequested)
        {
            bool isConnected = await isOnline!().ConfigureAwait(false);
            if (token.IsCancellationRequested) return;
            Set(isConnected ? NetworkState.Connected : NetworkState.Disconnected);
            if (isConnected) return;
            await Task.Delay(PauseWhileGone, token).ContinueWith(static _ => { }, TaskScheduler.Default).ConfigureAwait(false);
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
