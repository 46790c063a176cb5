namespace Quelto.Norvek.LavaQuest;

/// <summary>
/// The lava quest of the player who is signed in: a climb through levels to a prize, which a defeat ends. The application says when he has won or lost a
/// level, for which no network is needed. The quest may be on in several containers, which are places in the server's schedule: operations take a container's
/// id, and null means the only one there is.
/// </summary>
public interface ILavaQuestService
{
    /// <summary>The containers by id. They are new ones after each sign-in: subscribe again at <see cref="OnContainersChanged"/>.</summary>
    IReadOnlyDictionary<string, ILavaQuestContainer> Containers { get; }
    ILavaQuestContainer GetContainer(string containerId);

    /// <summary>Of the first container.</summary>
    LavaQuestData? CurrentData { get; }

    /// <summary>Replaces all containers by these, with what this device has stored of each.</summary>
    Task BindContainerIds(IReadOnlyList<string?> containerIds);
    Task SyncAllAsync(CancellationToken cancellationToken = default);

    /// <summary>By container; null asks for all.</summary>
    Task<Dictionary<string, LavaQuestConfig>> GetConfigsAsync(string[]? containerIds = null, CancellationToken cancellationToken = default);

    /// <summary>Begins a run. Synchronise before: the server may not have heard of the last one's end.</summary>
    Task<LavaQuestStartResult> StartAsync(string? containerId = null, CancellationToken cancellationToken = default);
    LavaQuestLevelWinResult LevelWin(string? containerId = null);
    LavaQuestLevelWinResult ProgressTo(int targetStepNum, string? containerId = null);
    LavaQuestLevelLoseResult LevelLose(string? containerId = null);
    LavaQuestResurrectResult Resurrect(string? containerId = null);
    LavaQuestClaimResult Claim(string? containerId = null);

    bool IsInitialized { get; }

    /// <summary>Raised once for each binding, when something is known.</summary>
    event Action? OnInitialized;
    event Action? OnAllSynced;
    event Action? OnContainersChanged;

    /// <summary>The write that goes on, or the last one.</summary>
    Task LastFlushTask { get; }
    Task ShutdownAsync();
}
