using System.Net.Sockets;
using Grpc.Core;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.FeatureInstance;

/// <summary>How a live event writes its log after a sign-in, and which failures it can live with then.</summary>
public readonly record struct PostAuthModulePolicy
{
    public PostAuthModulePolicy(
        Action<string> logInfo, Action<string> logWarn, Func<Exception, bool> isRecoverableException, Func<Exception, string> categorizeException)
    {
        ArgumentNullException.ThrowIfNull(logInfo);
        ArgumentNullException.ThrowIfNull(logWarn);
        ArgumentNullException.ThrowIfNull(isRecoverableException);
        ArgumentNullException.ThrowIfNull(categorizeException);
        (LogInfo, LogWarn, IsRecoverableException, CategorizeException) = (logInfo, logWarn, isRecoverableException, categorizeException);
    }

    public Action<string> LogInfo { get; }
    public Action<string> LogWarn { get; }
    public Func<Exception, bool> IsRecoverableException { get; }
    public Func<Exception, string> CategorizeException { get; }

    /// <summary>The policy of all our live events: a lost network is no reason to stop.</summary>
    public static PostAuthModulePolicy Of(LogCategory log) => new(log.Info, log.Warn, PostAuthExceptionPolicy.IsRecoverable, PostAuthExceptionPolicy.Categorize);
}

/// <summary>Tells failures on the way to the backend from mistakes.</summary>
public static class PostAuthExceptionPolicy
{
    public static bool IsRecoverable(Exception? exception) => KindOf(exception) != null;

    public static string Categorize(Exception exception) => KindOf(exception) ?? exception.GetType().Name;

    static string? KindOf(Exception? exception) => exception switch
    {
        HttpRequestException => "network",
        SocketException => "socket",
        TimeoutException => "timeout",
        IOException => "I/O",
        RpcException => "RPC",
        _ => null,
    };
}
