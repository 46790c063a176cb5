namespace Quelto.Norvek.LavaQuest;

/// <summary>The server's calls for the lava quest. Each is about a container: a place in the server's schedule where the quest is on.</summary>
public interface ILavaQuestClient : INorvekClient
{
    /// <summary>Asks how long a cycle of the quest lasts, by container. Null asks for all.</summary>
    Task<Dictionary<string, LavaQuestConfig>> GetConfigsAsync(string[]? containerIds, CancellationToken cancellationToken = default);

    /// <summary>Reports what the player has done in his run, and asks for what the server knows.</summary>
    /// <param name="localRunSnapshot">Null without a run on this device.</param>
    Task<LavaQuestSyncResult> SyncAsync(
        string containerId, LavaQuestLocalRunSnapshot? localRunSnapshot, CancellationToken cancellationToken = default);

    /// <summary>Begins a run.</summary>
    Task<LavaQuestStartResult> StartAsync(string containerId, CancellationToken cancellationToken = default);
}

/// <summary>Calls that change the player's lava quest for testers. A server takes them only while it is being debugged.</summary>
public interface ILavaQuestDebugClient : INorvekClient
{
    Task<LavaQuestData?> SetSurvivorsAsync(string containerId, List<int>? survivorsPerStep, CancellationToken cancellationToken = default);
    Task<LavaQuestData?> ResetRunAsync(string containerId, CancellationToken cancellationToken = default);
    Task<LavaQuestData?> ClearRunAsync(string containerId, CancellationToken cancellationToken = default);
}
