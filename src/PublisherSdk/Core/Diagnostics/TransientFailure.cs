using System.Net.Sockets;

namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>Tells failures of the network, which heal by themselves, from all others.</summary>
static class TransientFailure
{
    static readonly string[] Signs =
    [
        "dns", "failed to lookup", "No address associated with hostname", "client error (Connect)", "StatusCode=\"Unavailable\"",
        "StatusCode=\"DeadlineExceeded\"", "connection refused", "connection reset", "network is unreachable", "timeout", "timed out",
    ];

    public static bool Is(Exception? exception)
    {
        for (; exception != null; exception = exception.InnerException)
        {
            if (exception is HttpRequestException or SocketException) return true;
            string message = exception.Message;
            if (Array.Exists(Signs, sign => message.Contains(sign, StringComparison.OrdinalIgnoreCase))) return true;
        }
        return false;
    }
}
