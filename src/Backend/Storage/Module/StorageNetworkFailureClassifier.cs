using Grpc.Core;

namespace Quelto.Norvek.Storage;

/// <summary>Tells failures of the network, which heal by themselves, from all others.</summary>
public static class StorageNetworkFailureClassifier
{
    static readonly string[] Signs = ["dns", "failed to lookup", "No address associated with hostname", "timeout", "timed out"];

    public static bool IsTransientNetworkFailure(Exception? exception)
    {
        for (; exception != null; exception = exception.InnerException)
        {
            if (exception is IOException or HttpRequestException or RpcException { StatusCode: StatusCode.Unavailable or StatusCode.DeadlineExceeded })
                return true;
            string message = exception.Message;
            if (Array.Exists(Signs, sign => message.Contains(sign, StringComparison.OrdinalIgnoreCase))) return true;
        }
        return false;
    }
}
