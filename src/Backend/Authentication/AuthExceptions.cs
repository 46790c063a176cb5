using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

/// <summary>The device could not sign in, and it isn't tried any more for now. The rest is about the last try.</summary>
public sealed class AuthRetriesExhaustedException(int maxRetries, bool isTransientNetworkFailure, string? errorCode, string? failureSummary)
    : Exception($"Device authentication retries exhausted (max retries: {maxRetries}).")
{
    public int MaxRetries { get; } = maxRetries;
    public bool IsTransientNetworkFailure { get; } = isTransientNetworkFailure;
    public string? ErrorCode { get; } = errorCode;
    public string? FailureSummary { get; } = failureSummary;
}

/// <summary>Somebody is signed in, but this version may not play.</summary>
public sealed class AuthBlockedException : Exception
{
    public AuthBlockedException(NorvekInitEventArgs result) : base("Auth blocked by post-auth gate: " + result?.Result)
    {
        ArgumentNullException.ThrowIfNull(result);
        Result = result;
    }

    public NorvekInitEventArgs Result { get; }
}

/// <summary>The device's id is there, but can't be read now. Another one would be another player's.</summary>
public sealed class StickyIdStoreNotReadyException(string message) : InvalidOperationException(message);
