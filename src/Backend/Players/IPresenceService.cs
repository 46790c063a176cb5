using Quelto.Plimsa.Core.Results;

namespace Quelto.Norvek.Services;

public enum PresenceError { Unknown, NotReady, Cancelled, RequestFailed }

/// <summary>
/// Tells the backend that the player is online and what he does, for others to see. A heartbeat repeats it while he is signed in, if the settings want that.
/// </summary>
public interface IPresenceService : IDisposable
{
    bool IsReady { get; }

    /// <summary>Sets what the heartbeat tells from its next beat on.</summary>
    void Ping(PresenceStatus status, IReadOnlyDictionary<string, string>? metadata = null);

    /// <summary>Tells the backend at once, and sets what the heartbeat tells from then on.</summary>
    Task<Result<PresencePingResult, PresenceError>> PingNowAsync(
        PresenceStatus status, IReadOnlyDictionary<string, string>? metadata = null, CancellationToken cancellationToken = default);
}
