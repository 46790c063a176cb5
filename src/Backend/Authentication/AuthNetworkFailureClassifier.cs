using Grpc.Core;

namespace Quelto.Norvek.Internal;

/// <summary>Tells what a failed sign-in means: for the log, for programs, and for whether to try again.</summary>
public static class AuthNetworkFailureClassifier
{
    const int MaxSummaryLength = 200;
    public const string ConnectionTimeoutErrorCode = "ConnectionTimeout";

    /// <summary>The first cause, in one line.</summary>
    public static string Summarize(Exception? failure)
    {
        if (failure == null) return "Unknown";
        Exception root = Chain(failure).Last();
        string summary = $"{root.GetType().Name}: {root.Message.Split('\r', '\n')[0]}";
        return summary.Length > MaxSummaryLength ? summary[..MaxSummaryLength] : summary;
    }

    /// <summary>True when the network or the server may be back in a moment.</summary>
    public static bool IsLikelyTransientNetworkFailure(Exception? failure) => Chain(failure).Any(static one =>
        one is IOException or HttpRequestException or RpcException { StatusCode: StatusCode.Unavailable or StatusCode.DeadlineExceeded or StatusCode.Unknown }
        || Says(one, "dns", "timeout", "timed out", "No address associated with hostname", "failed to lookup"));

    public static string NormalizeErrorCode(Exception? failure)
    {
        foreach (Exception one in Chain(failure))
        {
            if (Says(one, "dns", "failed to lookup", "No address associated with hostname")) return "DnsLookupFailed";
            if (Says(one, "timeout", "timed out") || one is RpcException { StatusCode: StatusCode.DeadlineExceeded }) return ConnectionTimeoutErrorCode;
            if (one is IOException or HttpRequestException or RpcException { StatusCode: StatusCode.Unavailable }) return "NetworkUnavailable";
        }
        return "AuthFailed";
    }

    static IEnumerable<Exception> Chain(Exception? failure)
    {
        for (; failure != null; failure = failure.InnerException) yield return failure;
    }

    static bool Says(Exception failure, params ReadOnlySpan<string> words)
    {
        foreach (string word in words)
            if (failure.Message.Contains(word, StringComparison.OrdinalIgnoreCase)) return true;
        return false;
    }
}

public static class GrpcCallCancellation
{
    /// <summary>A call that somebody gave up is no failure. Its channel may say so in two ways.</summary>
    public static bool IsCancellation(Exception? failure) => failure is OperationCanceledException or RpcException { StatusCode: StatusCode.Cancelled };
}
