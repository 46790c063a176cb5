using Google.Protobuf;

namespace Quelto.Norvek.LavaQuest.Internal.Grpc;

/// <summary>Writes each request as it leaves. The first one takes so long to become text that the game would halt: nobody waits for it.</summary>
static class LavaQuestRpcOutgoingTrace
{
    static readonly JsonFormatter Formatter = new(JsonFormatter.Settings.Default.WithFormatDefaultValues(true));

    public static void LogOutgoingRpc(string rpcName, IMessage request) =>
        Task.Run(() => LavaQuestRpcTrace.Log($"{rpcName} request={Formatter.Format(request)}"));
}
