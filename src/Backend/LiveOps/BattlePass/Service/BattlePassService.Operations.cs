/*
 * Carries out what the player does with the active battle pass: syncing, claiming rewards and
 * opening tracks. The work itself is done by the handler from GetActiveHandler, which throws while
 * no container is active; these methods then raise the service's events, so that subscribers hear
 * of a change after the handler has made it. Calls that wait for the backend check the sign-in
 * first, whereas claims run at once and report failure in their result.
 */
namespace Quelto.Norvek.BattlePass.Internal;

// What the player does with the active battle pass.
sealed partial class BattlePassService
{
    public bool HasPaymentProvider => _paymentProvider != null;

    /// <summary>
    /// The last provider wins and null is refused. ShutdownAsync forgets the provider, so it has to
    /// be registered again after that.
    /// </summary>
    public void SetPaymentProvider(IBattlePassPaymentProvider provider)
    {
        ArgumentNullException.ThrowIfNull(provider);
        _paymentProvider = provider;
        Log.Info("Payment provider registered");
    }

    public async Task<BattlePassData?> SyncAsync(Dictionary<string, int>? balance = null, CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        await GetActiveHandler().SyncAsync(balance, cancellationToken);
        // Reached only when the handler's sync didn't throw, so a failed sync raises no event.
        // CurrentData is read after the subscribers have run and therefore shows what they
        // changed.
        RaiseInitAndSyncedAfterActiveUpdate();
        return CurrentData;
    }

    public BattlePassClaimResult ClaimReward(string? trackId, int milestoneNum)
    {
        BattlePassClaimResult result = GetActiveHandler().ClaimReward(trackId, milestoneNum);
        // A refused claim raises nothing, and the caller learns of it from the result alone.
        if (result.Success) OnRewardClaimed?.Invoke(trackId!, milestoneNum, result);
        return result;
    }

    public BattlePassInfiniteClaimResult ClaimInfiniteReward()
    {
        BattlePassInfiniteClaimResult result = GetActiveHandler().ClaimInfiniteReward();
        if (result.Success) OnInfiniteRewardClaimed?.Invoke(result);
        return result;
    }

    /// <summary>
    /// Raises neither OnRewardClaimed nor OnInfiniteRewardClaimed here, so the caller takes what
    /// was claimed from the result.
    /// </summary>
    public BattlePassClaimAllPendingResult ClaimAllPendingRewards()
    {
        BattlePassClaimAllPendingResult result = GetActiveHandler().ClaimAllPendingRewards();
        Log.Info($"ClaimAllPendingRewards: success={result.Success} rewards={result.ClaimedRewards.Count}");
        return result;
    }

    /// <summary>
    /// Copies each reward dictionary, so a caller who changes his list doesn't change the battle
    /// pass data behind it.
    /// </summary>
    public List<(string TrackId, int MilestoneNum, Dictionary<string, int> Rewards)> GetUnclaimedMilestones() =>
    [
        .. BattlePassDataInspection.GetMilestonesByStatus(CurrentData, "", BattlePassMilestoneStatus.Unclaimed)
            .Select(static one => (one.TrackId, one.MilestoneNum, new Dictionary<string, int>(one.Milestone.Rewards))),
    ];

    /// <summary>Whoever hears of a claim may claim something himself, so what is left is asked for each time.</summary>
    public List<BattlePassClaimResult> ClaimAllUnclaimed()
    {
        GetActiveHandler(); // Fails when no battle pass is active.
        List<BattlePassClaimResult> results = [];
        HashSet<(string, int)> attempted = [];
        // Find gives a default tuple when nothing matches, and its null TrackId ends the loop.
        // Each milestone is tried once, because one whose claim fails stays unclaimed and would be
        // found forever. If milestone 1 fails and a subscriber claims 3 while hearing of 2, the
        // list holds two results, for 1 and 2.
        while (GetUnclaimedMilestones().Find(one => !attempted.Contains((one.TrackId, one.MilestoneNum))) is { TrackId: not null } next)
        {
            attempted.Add((next.TrackId, next.MilestoneNum));
            results.Add(ClaimReward(next.TrackId, next.MilestoneNum));
        }
        return results;
    }

    public async Task<BattlePassUnlockResult> TryUnlockTrackAsync(string trackId, string productId, CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        // Fetched once, so that the question and the purchase concern the same container even if
        // another becomes active during the wait.
        BattlePassContainerHandler handler = GetActiveHandler();
        // A second tap gets the result of the first, but the track opens only once.
        bool isNews = handler.IsForSale(trackId);
        BattlePassUnlockResult result = await handler.TryUnlockTrackAsync(trackId, productId, cancellationToken);
        if (result.Success && isNews) OnTrackUnlocked?.Invoke(trackId);
        return result;
    }

    /// <summary>Opens a track that nobody has paid for, for testers.</summary>
    public async Task<BattlePassData?> UnlockTrackInternalAsync(string trackId, CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        await GetActiveHandler().UnlockTrackInternalAsync(trackId, cancellationToken);
        RaiseInitAndSyncedAfterActiveUpdate();
        OnTrackUnlocked?.Invoke(trackId);
        return CurrentData;
    }

    /// <summary>
    /// Asks the client directly, so it needs a sign-in but no active container.
    /// </summary>
    public async Task<Dictionary<string, BattlePassConfig>> GetConfigsAsync(string[]? instanceIds, CancellationToken cancellationToken = default)
    {
        EnsureAuthenticated();
        return await _client.GetConfigsAsync(instanceIds, cancellationToken);
    }
}
