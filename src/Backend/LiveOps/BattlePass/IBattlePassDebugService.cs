namespace Quelto.Norvek.BattlePass;

/// <summary>Changes the active battle pass for testers: here at once, and at the backend when it can be reached and allows it.</summary>
public interface IBattlePassDebugService
{
    Task ResetAsync(CancellationToken cancellationToken = default);

    /// <summary>Resets the battle pass without the backend, whose state comes back with the next synchronisation.</summary>
    Task ClearLocalCacheAsync(CancellationToken cancellationToken = default);
    Task<BattlePassData?> SetTokensAsync(Dictionary<string, int> balance, CancellationToken cancellationToken = default);
    Task<BattlePassData?> SetMilestoneStatusAsync(
        string trackId, int milestoneNum, BattlePassMilestoneStatus status, CancellationToken cancellationToken = default);
    Task<BattlePassData?> SetTrackLockedAsync(string trackId, bool locked, CancellationToken cancellationToken = default);
    Task<BattlePassData?> SetInfiniteClaimCountAsync(int infiniteClaimCount, CancellationToken cancellationToken = default);
    Task<BattlePassData?> UnlockTrackAsync(string trackId, CancellationToken cancellationToken = default);
}
