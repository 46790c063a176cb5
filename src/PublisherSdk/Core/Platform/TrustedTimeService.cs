using Engine;

namespace Quelto.Plimsa.Core.Platform;

/// <summary>Runs on the device's clock until a server has told its time, and from then on without it.</summary>
public sealed class TrustedTimeService : ITrustedTimeService
{
    readonly Lock turn = new();
    long syncedSeconds = App.Now.ToUnixTimeSeconds();
    double syncedAt = App.Uptime;

    public event Action<long>? OnServerTimeSynced;

    public bool Trusted { get; private set; }

    public long Timestamp
    {
        get { lock (turn) return syncedSeconds + (long)(App.Uptime - syncedAt); }
    }

    public DateTime UtcNow
    {
        get { lock (turn) return DateTime.UnixEpoch.AddSeconds(syncedSeconds + App.Uptime - syncedAt); }
    }

    /// <summary>Takes over a server's time, in Unix seconds.</summary>
    public void Sync(long epochSeconds)
    {
        lock (turn) (syncedSeconds, syncedAt, Trusted) = (epochSeconds, App.Uptime, true);
        OnServerTimeSynced?.Invoke(epochSeconds);
    }
}
