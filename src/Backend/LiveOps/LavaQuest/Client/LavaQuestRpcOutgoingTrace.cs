using Google.Protobuf;

namespace Quelto.Norvek.LavaQuest.Internal.Grpc;

/// <summary>Writes each request as it leaves.</summary>
static class LavaQuestRpcOutgoingTrace
{
    static readonly JsonFormatter Formatter = new(JsonFormatter.Settings.Default.WithFormatDefaultValues(true));

    public static void LogOutgoingRpc(string rpcName, IMessage request) => LavaQuestRpcTrace.Log($"{rpcName} request={Formatter.Format(request)}");
}
