using Grpc.Core;

namespace LocalServer.Calls;

/// <summary>Ends a call with a status other than OK. What the call has written is undone, unless it has to stay, such as a miss that counts.</summary>
sealed class Refusal(StatusCode code, string detail, bool keepsChanges = false) : RpcException(new Status(code, detail))
{
    public bool KeepsChanges => keepsChanges;
}
