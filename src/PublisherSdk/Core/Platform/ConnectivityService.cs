using System.Net.NetworkInformation;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Extensions;

namespace Quelto.Plimsa.Core.Platform;

/// <summary>Asks whether the network is there: at the start, when the system changes its addresses, and again and again while it is gone.</summary>
/// <param name="isOnline">May take its time, as on a slow line. Without it the network counts as there.</param>
sealed class ConnectivityService(Func<Task<bool>>? isOnline) : IConnectivityService, IDisposable
{
    // Most lines are back within a minute or two. After that nobody is in such a hurry.
    const int QuickLooks = 100;

    // A slow line takes longer than one of them to answer, and isn't gone for that.
    const int SilentLooks = 5;

    static readonly TimeSpan QuickPause = TimeSpan.FromSeconds(1), LongPause = TimeSpan.FromSeconds(5);

    readonly Lock turn = new();
    bool isListening;

    // Stands for the search that is going on; null while the network is there. A newer search takes its place, and the older one ends.
    object? search;
    NetworkState state = isOnline == null ? NetworkState.Connected : NetworkState.Unknown;

    public event Action<NetworkState>? OnConnectivityChanged;

    public NetworkState CurrentState
    {
        get { lock (turn) return state; }
    }

    public void StartMonitoring()
    {
        if (isOnline == null) return;
        object? running;
        lock (turn)
        {
            running = search;
            if (!isListening) NetworkChange.NetworkAddressChanged += OnAddressChanged;
            isListening = true;
        }
        if (running == null) Search().Forget();
        else Ask(running).Forget();
    }

    public void StopMonitoring()
    {
        lock (turn)
        {
            NetworkChange.NetworkAddressChanged -= OnAddressChanged;
            isListening = false;
            search = null;
        }
    }

    public void Dispose() => StopMonitoring();

    void OnAddressChanged(object? sender, EventArgs args) => Search().Forget();

    async Task Search()
    {
        object own = new();
        lock (turn) search = own;
        for (int looks = 1; ; looks++)
        {
            Task look = Ask(own);
            await Task.Delay(looks < QuickLooks ? QuickPause : LongPause).ConfigureAwait(false);
            // A look that finds the network ends this search. One that is over, and hasn't ended it, has found none.
            bool isGone = look.IsCompleted || looks >= SilentLooks;
            if (isGone) Set(NetworkState.Disconnected, own);
            if (!IsOn(own)) return;
        }
    }

    bool IsOn(object own)
    {
        lock (turn) return search == own;
    }

    /// <summary>An answer counts, however late it comes.</summary>
    async Task Ask(object own)
    {
        if (await isOnline!().ConfigureAwait(false)) Set(NetworkState.Connected, own);
    }

    /// <summary>Tells everybody what a search has found, unless that search is over or they know it already.</summary>
    void Set(NetworkState found, object own)
    {
        lock (turn)
        {
            if (search != own) return;
            if (found == NetworkState.Connected) search = null;
            if (state == found) return;
            state = found;
        }
        if (found == NetworkState.Disconnected) CoreLogger.Core.Warn("The network gives no answer, and is asked until it does");
        else CoreLogger.Core.Info("The network is there");
        OnConnectivityChanged?.Invoke(found);
    }
}
