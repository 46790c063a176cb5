namespace Quelto.Plimsa.Core;

/// <summary>A time that the player can't change.</summary>
public interface ITrustedTimeService
{
    /// <summary>True once a server has confirmed the time.</summary>
    bool Trusted { get; }

    /// <summary>Unix seconds.</summary>
    long Timestamp { get; }

    /// <summary>Raised with the Unix seconds of each answer from the server.</summary>
    event Action<long>? OnServerTimeSynced;
}
