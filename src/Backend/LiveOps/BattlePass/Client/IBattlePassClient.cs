namespace Quelto.Norvek.BattlePass;

/// <summary>The battle pass at the backend; an instance is one season of it. No data means that the backend has none to tell.</summary>
public interface IBattlePassClient : INorvekClient
{
    Task<Dictionary<string, BattlePassConfig>> GetConfigsAsync(string[]? instanceIds, CancellationToken cancellationToken = default);

    /// <summary>Reports what the player has claimed on this device, and gets what he has at the backend.</summary>
    Task<BattlePassData?> SyncAsync(
        string? instanceId, Dictionary<string, int>? balance, IReadOnlyList<BattlePassClaimedMilestoneRef>? claimedMilestones, int infiniteClaimCount,
        CancellationToken cancellationToken = default);

    /// <summary>Opens a track that the player has paid for.</summary>
    Task<BattlePassData?> UnlockTrackAsync(string? instanceId, string? trackId, CancellationToken cancellationToken = default);
}

/// <summary>Changes a player's battle pass for testers. The backend allows it only when it runs for debugging.</summary>
public interface IBattlePassDebugClient : INorvekClient
{
    Task<BattlePassData?> ResetAsync(string? instanceId, CancellationToken cancellationToken = default);
    Task<BattlePassData?> SetTokensAsync(string? instanceId, Dictionary<string, int>? balance, CancellationToken cancellationToken = default);
    Task<BattlePassData?> SetMilestoneStatusAsync(
        string? instanceId, string? trackId, int milestoneNum, BattlePassMilestoneStatus status, CancellationToken cancellationToken = default);
    Task<BattlePassData?> SetTrackLockedAsync(string? instanceId, string? trackId, bool locked, CancellationToken cancellationToken = default);
    Task<BattlePassData?> SetInfiniteClaimCountAsync(string? instanceId, int infiniteClaimCount, CancellationToken cancellationToken = default);
}
