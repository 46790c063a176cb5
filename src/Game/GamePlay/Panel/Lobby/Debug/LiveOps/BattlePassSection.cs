using GamePlay.Services;
using Quelto.Norvek.BattlePass;
using Quelto.Plimsa.Core;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>The server's battle pass on the developers' page.</summary>
static class BattlePassSection
{
    const string PaidTrack = "battlepass_premium", Tokens = "tokens";
    const int TokensOfAMilestone = 40;

    static IBattlePassService Service => BattlePassModule.Api;
    static IBattlePassDataInspection Inspection => QueltoPlimsaServices.Get<IBattlePassDataInspection>();
    static BattlePassData? Data => Service.ActiveContainerId != "" ? Service.CurrentData : null;

    public static void Add(Page screen)
    {
        if (!BattlePassModule.TryGetApi(out _)) return;
        screen.OpenFoldout("Battle pass", true);
        screen.Label("Tokens", static () => $"{Data?.Balance.GetValueOrDefault(Tokens)}");
        screen.Label("Tracks", static () => string.Join("; ", Data?.Tracks.Select(static track =>
            $"{track.Key}{(track.Value.Locked ? " (locked)" : "")} {track.Value.Milestones.Values.Count(static one => one.Status == BattlePassMilestoneStatus.Claimed)} claimed") ?? []));
        screen.Label("Infinite", static () => $"{Data?.InfiniteClaimCount} of {Data?.InfiniteReward?.MaxClaims}");
        LiveOpsDebugger.AddAction(screen, "Sync", static () => Sync(0));
        LiveOpsDebugger.AddAction(screen, "+ 40 tokens", static () => Sync(TokensOfAMilestone));
        LiveOpsDebugger.AddAction(screen, "Claim the next", ClaimNext);
        LiveOpsDebugger.AddAction(screen, "Buy the paid track", static async () =>
        {
            if (!Service.HasPaymentProvider) Service.SetPaymentProvider(new PlayMoney());
            return (await Service.TryUnlockTrackAsync(PaidTrack, PaidTrack)).Success;
        });
        LiveOpsDebugger.AddAction(screen, "Claim the infinite one", static () =>
        {
            BattlePassInfiniteClaimResult result = Service.ClaimInfiniteReward();
            if (result.Success) LiveRewards.Grant(result.ClaimedRewards);
            return result.Status;
        });
    }

    static async Task<object?> Sync(int moreTokens)
    {
        Dictionary<string, int>? balance = moreTokens == 0 ? null : new() { [Tokens] = (Data?.Balance.GetValueOrDefault(Tokens) ?? 0) + moreTokens };
        return (await Service.SyncAsync(balance))?.Balance.GetValueOrDefault(Tokens);
    }

    static object? ClaimNext()
    {
        foreach ((string track, int number, _) in Inspection.GetMilestonesByStatus(null, BattlePassMilestoneStatus.Unclaimed))
        {
            if (Inspection.ListBlockingReasonsForClaim(track, number).Count > 0) continue;
            BattlePassClaimResult result = Service.ClaimReward(track, number);
            if (result.Success) LiveRewards.Grant(result.ClaimedRewards);
            return $"{track} {number}: {LiveOpsDebugger.Describe(result.ClaimedRewards)}";
        }
        return "nothing to claim";
    }

    /// <summary>As all purchases here.</summary>
    sealed class PlayMoney : IBattlePassPaymentProvider
    {
        public Task<bool> ProcessPaymentAsync(string productId, CancellationToken cancellationToken) => Task.FromResult(true);
    }
}
