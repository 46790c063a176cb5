namespace Quelto.Norvek.LavaQuest;

public interface ILavaQuestClient : INorvekClient
{
    /// <summary>By container; null asks for all.</summary>
    Task<Dictionary<string, LavaQuestConfig>> GetConfigsAsync(string[]? containerIds, CancellationToken cancellationToken = default);

    /// <param name="localRunSnapshot">Null without a run on this device.</param>
    Task<LavaQuestSyncResult> SyncAsync(
        string containerId, LavaQuestLocalRunSnapshot? localRunSnapshot, CancellationToken cancellationToken = default);
    Task<LavaQuestStartResult> StartAsync(string containerId, CancellationToken cancellationToken = default);
}

/// <summary>Calls that a server takes only while it is being debugged.</summary>
public interface ILavaQuestDebugClient : INorvekClient
{
    Task<LavaQuestData?> SetSurvivorsAsync(string containerId, List<int>? survivorsPerStep, CancellationToken cancellationToken = default);
    Task<LavaQuestData?> ResetRunAsync(string containerId, CancellationToken cancellationToken = default);
    Task<LavaQuestData?> ClearRunAsync(string containerId, CancellationToken cancellationToken = default);
}
