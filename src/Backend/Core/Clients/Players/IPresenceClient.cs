namespace Quelto.Norvek;

public enum PresenceStatus { Offline, Online, InLobby, InGame }

/// <summary>What others see of where a player is.</summary>
public class PlayerPresence
{
    public PresenceStatus Status { get; set; }
    public Dictionary<string, string>? Metadata { get; set; }
}

/// <summary>Conflict: the player is there on another installation, too.</summary>
public enum PresenceInstallationMutexStatus { Ok, Conflict }

public class PresencePingResult
{
    public PresenceInstallationMutexStatus InstallationMutexStatus { get; set; }
    public long NextPingInSeconds { get; set; }
}

/// <summary>Tells the backend that the player is there.</summary>
public interface IPresenceClient : INorvekClient
{
    /// <param name="installationIdMutex">The id of this installation. With it the answer tells whether the player is there on another one, too.</param>
    Task<PresencePingResult> PresencePingAsync(
        PresenceStatus status, IReadOnlyDictionary<string, string>? metadata = null, string? installationIdMutex = null,
        CancellationToken cancellationToken = default);
}
