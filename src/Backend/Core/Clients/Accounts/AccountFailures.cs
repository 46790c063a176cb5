using Grpc.Core;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Internal;

/// <summary>How loud the failures of account calls are in the log. Those that callers know how to go on from are warnings.</summary>
static class AccountFailures
{
    static LogCategory Log => NorvekLogger.Accounts;

    public static bool IsAccountServiceCancellation(Exception exception) =>
        exception is OperationCanceledException or RpcException { StatusCode: StatusCode.Cancelled };

    public static void LogError(Exception exception, string operation) => Log.Exception(exception, operation + " failed");

    /// <summary>Warns of a link that another account has, and takes all else for an error.</summary>
    public static void LogFailure(Exception exception, string operation)
    {
        if (exception is RpcException { StatusCode: StatusCode.AlreadyExists } conflict)
        {
            Log.Warn($"{operation} returned AlreadyExists (expected for account-link conflicts; handled via the account-merge flow, not an error). " +
                $"Detail: {conflict.Status.Detail}");
        }
        else LogError(exception, operation);
    }

    /// <summary>Warns of a refusal, after which the caller may try the other kind of token.</summary>
    public static void LogGoogle(Exception exception, string operation)
    {
        if (exception is RpcException { StatusCode: not StatusCode.AlreadyExists } refused)
            Log.Warn($"{operation} failed ({refused.StatusCode}); caller may fall back to an alternate Google token mode. Detail: {refused.Status.Detail}");
        else LogFailure(exception, operation);
    }

    public static void LogUnlink(Exception exception, string operation)
    {
        if (exception is RpcException { StatusCode: StatusCode.Unauthenticated }) Log.Warn(operation + ": token already invalid (Unauthenticated)");
        else LogError(exception, operation);
    }
}
