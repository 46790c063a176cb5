namespace Quelto.Norvek.LavaQuest;

/// <summary>Puts the player's lava quest into a state that a tester wants to see.</summary>
public interface ILavaQuestDebugService
{
    /// <summary>Forgets the run on this device.</summary>
    Task<LavaQuestData?> ResetAsync(string containerId, CancellationToken cancellationToken = default);
    Task<LavaQuestData?> SetStateAsync(string containerId, LavaQuestRunState state, CancellationToken cancellationToken = default);

    /// <summary>On this device, and at the server if it can be reached.</summary>
    Task<LavaQuestData?> SetSurvivorsAsync(string containerId, List<int> survivorsPerStep, CancellationToken cancellationToken = default);

    /// <summary>Takes away what this device has against a start, and asks the server.</summary>
    Task<LavaQuestStartResult> ForceStartAsync(string containerId, CancellationToken cancellationToken = default);

    /// <summary>Puts the server's run back to its first level.</summary>
    Task<LavaQuestData?> ResetRunAsync(string containerId, CancellationToken cancellationToken = default);

    /// <summary>Takes the server's run away.</summary>
    Task<LavaQuestData?> ClearRunAsync(string containerId, CancellationToken cancellationToken = default);

    /// <summary>Asks the server also while a run goes on.</summary>
    Task<LavaQuestStartResult> StartAsync(string containerId, CancellationToken cancellationToken = default);

    /// <summary>Ends the pause after a defeat on this device, and forgets the lost run.</summary>
    Task ClearCooldownLocalAsync(string containerId, CancellationToken cancellationToken = default);
    LavaQuestCooldownDebugInfo GetCooldownDebugInfo(string containerId);
}
