using Quelto.Norvek.Settings;

namespace Quelto.Norvek.Services;

public enum NorvekInitResult { Success, SettingsNotFound, ConnectionFailed, AuthenticationFailed, Cancelled, UpdateRequired }

/// <summary>How an initialisation ended.</summary>
/// <param name="UserId">Known after a success, and sometimes when the version has to be updated.</param>
/// <param name="UpdateUrl">Where the update is; only when the version has to be updated.</param>
/// <param name="ErrorCode">Short, for programs.</param>
public sealed record NorvekInitEventArgs(
    NorvekInitResult Result, NorvekEnvironment Environment, string? UserId = null, string? ErrorMessage = null, string? UpdateUrl = null,
    string? ErrorCode = null)
{
    public bool IsSuccess => Result == NorvekInitResult.Success;
    public string? ErrorMessage { get; } =
        Result == NorvekInitResult.Success || !string.IsNullOrWhiteSpace(ErrorMessage) ? ErrorMessage : Describe(Result);

    static string? Describe(NorvekInitResult result) => result switch
    {
        NorvekInitResult.SettingsNotFound => "Norvek settings asset not found in Resources.",
        NorvekInitResult.ConnectionFailed => "Failed to connect to the Norvek server.",
        NorvekInitResult.AuthenticationFailed => "Authentication with the Norvek server failed.",
        NorvekInitResult.Cancelled => null,
        NorvekInitResult.UpdateRequired => "An application update is required before initialization can proceed.",
        _ => $"Norvek initialization failed: {(int)result}",
    };
}
