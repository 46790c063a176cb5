namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>What the debug service needs of the battle pass beyond a player's operations.</summary>
interface IBattlePassServiceHooks
{
    void EnsureAuthenticated();
    void EnsureInitialized();

    /// <summary>The active season; empty without one.</summary>
    string ActiveInstanceId { get; }

    /// <summary>Takes over a state that the backend has told somebody else.</summary>
    void ProcessDataUpdate(string? instanceId, BattlePassData? data);

    /// <summary>Opens a track that nobody has paid for.</summary>
    Task<BattlePassData?> UnlockTrackInternalAsync(string trackId, CancellationToken cancellationToken = default);
    BattlePassContainerHandler GetActiveHandler();
}
