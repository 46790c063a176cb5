using Quelto.Norvek.BattlePass;
using Quelto.Plimsa.Core;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>
/// The server's battle pass on the developers' page. The player collects tokens, with which he reaches milestones. Each has a reward on a free track and
/// one on a track that he can buy. After the last one more tokens buy the "infinite" reward, again and again up to a limit.
/// </summary>
static class BattlePassSection
{
    const string PaidTrack = "battlepass_premium", Tokens = "tokens";
    const int TokensOfAMilestone = 40;

    static IBattlePassService Service => BattlePassModule.Api;
    static IBattlePassDataInspection Inspection => QueltoPlimsaServices.Get<IBattlePassDataInspection>();
    static BattlePassData? Data => Service.ActiveContainerId != "" ? Service.CurrentData : null;
    static int OwnTokens => Data?.Balance.GetValueOrDefault(Tokens) ?? 0;

    public static void Add(Page screen)
    {
        if (!BattlePassModule.TryGetApi(out _)) return;
        screen.OpenFoldout("Battle pass", true);
        screen.Label("Tokens", static () => $"{OwnTokens}");
        screen.Label("Tracks", static () => string.Join("; ", Data?.Tracks.Select(static track => Describe(track.Key, track.Value)) ?? []));
        screen.Label("Infinite", static () => $"{Data?.InfiniteClaimCount} of {Data?.InfiniteReward?.MaxClaims}");
        LiveOpsDebugger.AddSync(screen, Report);
        LiveOpsDebugger.AddAction(screen, "+ 40 tokens", static async () =>
            (await Service.SyncAsync(new() { [Tokens] = OwnTokens + TokensOfAMilestone }))?.Balance.GetValueOrDefault(Tokens));
        LiveOpsDebugger.AddAction(screen, "Claim the next", ClaimNext);
        LiveOpsDebugger.AddAction(screen, "Buy the paid track", static async () =>
        {
            if (!Service.HasPaymentProvider) Service.SetPaymentProvider(new PlayMoney());
            return (await Service.TryUnlockTrackAsync(PaidTrack, PaidTrack)).Success;
        });
        LiveOpsDebugger.AddAction(screen, "Claim the infinite one", ClaimInfinite);
    }

    static string Describe(string name, BattlePassTrackData track)
    {
        int claimed = track.Milestones.Values.Count(static one => one.Status == BattlePassMilestoneStatus.Claimed);
        return $"{name}{(track.Locked ? " (locked)" : "")} {claimed} claimed";
    }

    static Task Report(CancellationToken cancellationToken) => Service.SyncAsync(null, cancellationToken);

    static object? ClaimNext()
    {
        foreach ((string track, int number, _) in Inspection.GetMilestonesByStatus(null, BattlePassMilestoneStatus.Unclaimed))
        {
            if (Inspection.ListBlockingReasonsForClaim(track, number).Count > 0) continue;
            return $"{track} {number}: {Take($"{track} {number}", Service.ClaimReward(track, number).ClaimedRewards)}";
        }
        return "nothing to claim";
    }

    /// <summary>
    /// Claims the reward after the last milestone. It is paid with the tokens that measure the milestones, those of a track that the player may
    /// still buy included.
    /// </summary>
    static object? ClaimInfinite()
    {
        int left = OwnTokens - (Data?.InfiniteReward?.Requirements.GetValueOrDefault(Tokens) ?? 0);
        foreach ((string track, int number, BattlePassMilestoneData milestone) in Inspection.GetMilestonesByStatus(null, BattlePassMilestoneStatus.Unclaimed))
            if (!Data!.Tracks[track].Locked || milestone.Requirements.GetValueOrDefault(Tokens) > left) return $"{track} {number} comes first";
        BattlePassInfiniteClaimResult result = Service.ClaimInfiniteReward();
        return result.Success ? Take($"infinite {result.Data!.InfiniteClaimCount}", result.ClaimedRewards) : result.Status;
    }

    static string Take(string claim, IReadOnlyDictionary<string, int> rewards) =>
        LiveOpsDebugger.Take($"{Service.GetContainer(Service.ActiveContainerId).BackendInstanceId} {claim}", rewards, Report);

    /// <summary>Takes no real money, like all purchases here.</summary>
    sealed class PlayMoney : IBattlePassPaymentProvider
    {
        public Task<bool> ProcessPaymentAsync(string productId, CancellationToken cancellationToken) => Task.FromResult(true);
    }
}
