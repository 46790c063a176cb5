namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>Writes a line for all that the quest asks of the server, whatever the log's switches say.</summary>
static class LavaQuestRpcTrace
{
    public const string Tag = "[LAVAQUEST_RPC_TRACE]";

    public static void Log(string message) => Engine.Log.Info($"{Tag} {message}");
}
