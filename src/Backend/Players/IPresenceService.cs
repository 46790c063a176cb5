using Quelto.Plimsa.Core.Results;

namespace Quelto.Norvek.Services;

public enum PresenceError { Unknown, NotReady, Cancelled, RequestFailed }

/// <summary>Tells the backend that the player is there and what he does, as well as it can.</summary>
public interface IPresenceService : IDisposable
{
    bool IsReady { get; }

    /// <summary>What the heartbeat tells from now on.</summary>
    void Ping(PresenceStatus status, IReadOnlyDictionary<string, string>? metadata = null);

    /// <summary>Tells it at once.</summary>
    Task<Result<PresencePingResult, PresenceError>> PingNowAsync(
        PresenceStatus status, IReadOnlyDictionary<string, string>? metadata = null, CancellationToken cancellationToken = default);
}
