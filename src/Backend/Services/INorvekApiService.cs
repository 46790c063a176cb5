namespace Quelto.Norvek.Services;

public enum NorvekInitResult { Success, SettingsNotFound, ConnectionFailed, AuthenticationFailed, Cancelled, UpdateRequired }

/// <summary>How an initialisation ended.</summary>
public sealed record NorvekInitEventArgs(NorvekInitResult Result, string? ErrorMessage = null)
{
    public bool IsSuccess => Result == NorvekInitResult.Success;
}

/// <summary>The game's way to its session at the backend.</summary>
public interface INorvekApiService
{
    bool IsInitFinished { get; }
    bool IsInitializing { get; }
    bool IsUserAuthenticated { get; }
    string? UserId { get; }

    /// <summary>Connects and signs the device in. A second call joins the first.</summary>
    Task<NorvekInitEventArgs?> InitializeAsync(CancellationToken cancellationToken = default);
    Task<bool> IsServerReachableAsync(CancellationToken cancellationToken = default);
    Task<string> GetServerVersionAsync(CancellationToken cancellationToken = default);
}
