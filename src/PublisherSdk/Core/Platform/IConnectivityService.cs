namespace Quelto.Plimsa.Core.Platform;

public enum NetworkState { Unknown, Connected, Disconnected }

/// <summary>Tells whether this device reaches the network.</summary>
public interface IConnectivityService
{
    NetworkState CurrentState { get; }

    /// <summary>Raised on any thread, with the new state.</summary>
    event Action<NetworkState>? OnConnectivityChanged;

    /// <summary>Looks at once, also when it is looking already: whoever gets no answer wants to know why.</summary>
    void StartMonitoring();
    void StopMonitoring();
}
