namespace Quelto.Plimsa.Core.Platform;

/// <summary>A time that the player can't change. Any thread may ask.</summary>
public interface ITrustedTimeService
{
    /// <summary>True once a server has confirmed the time.</summary>
    bool Trusted { get; }

    /// <summary>Unix seconds.</summary>
    long Timestamp { get; }

    DateTime UtcNow { get; }

    /// <summary>Raised with the Unix seconds of each answer from the server.</summary>
    event Action<long>? OnServerTimeSynced;
}
