using GamePlay.Battle;
using Quelto.Norvek.BattlePass;
using Quelto.Norvek.DailyRewards;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.Gifts;
using Quelto.Norvek.Gifts.Client;
using Quelto.Norvek.Gifts.Client.Models;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.Services;
using Quelto.Norvek.StreakTournament;
using Quelto.Plimsa.Core;

namespace GamePlay.Services;

// Rewards that only the server can let go: gifts, daily rewards, and those for a rank in a tournament. The player's saves know of a claim before the server
// does, and until its answer has come it is asked for again: the server may have let it go long ago.
public static partial class LiveRewards
{
    const float SecondsBetweenTries = 5, SecondsBetweenVisits = 300;

    static readonly Dictionary<OpenClaim, Task<bool>> UnderWay = [];

    /// <summary>The live events: whether the player has each as it is now, and who asks the server for it.</summary>
    static readonly (Func<bool> IsHere, Func<string, CancellationToken, Task> AskAsync)[] Events =
    [
        (static () => !DailyRewardsModule.TryGetApi(out IDailyRewardsService? daily) || daily.IsInitialized,
            DailyRewardsModule.InitializeAfterAuthenticationAsync),
        (static () => !BattlePassModule.TryGetApi(out IBattlePassService? pass) || pass.IsInitialized && HasSeason(pass),
            BattlePassModule.InitializeAfterAuthenticationAsync),
        (static () => !LavaQuestModule.TryGetApi(out ILavaQuestService? quest) || quest.IsInitialized, LavaQuestModule.InitializeAfterAuthenticationAsync),
        (static () => !StreakTournamentModule.TryGetApi(out IStreakTournamentService? tournament) || tournament.IsInitialized,
            StreakTournamentModule.InitializeAfterAuthenticationAsync),
    ];

    static bool IsSignedIn => QueltoPlimsaServices.TryGet(out INorvekApiService? api) && api.IsUserAuthenticated;

    enum Answer
    {
        Given,

        /// <summary>The server has let it go before.</summary>
        Gone,
        Refused,
    }

    /// <summary>From now on what is open is asked for again and again, and the server sees the player each day, also when he never closes the game.</summary>
    public static void Init()
    {
        VisitEachDay();
        TimerMgr.Instance.AddLoopTimer(SecondsBetweenTries, static () =>
        {
            if (BattleManager.Instance is { inBattle: true }) return;
            GiveClaimedElsewhere();
            if (MoneyManager.Instance.OpenClaims.Count > 0 && IsSignedIn)
                _ = ClaimAllAsync(MoneyManager.Instance.OpenClaims.Where(static claim => !UnderWay.ContainsKey(claim)));
        }, "LiveRewards");
        TimerMgr.Instance.AddLoopTimer(SecondsBetweenVisits, static () =>
        {
            VisitEachDay();
            FollowEvents();
            SyncEvents();
        }, "LiveEvents");
    }

    /// <summary>Shows the server each day that the player is here. An event that was closed for a while has put an end to it, and it begins anew.</summary>
    static void VisitEachDay()
    {
        if (DailyRewardsModule.TryGetApi(out IDailyRewardsService? daily) && !daily.IsPeriodicSyncActive) daily.EnablePeriodicSync(SecondsBetweenVisits);
    }

    /// <summary>
    /// Asks for the events that are missing. They come with a sign-in: who never closes the game would miss one for which there was no answer then, and would
    /// collect, and pay, for a season that is over.
    /// </summary>
    static async void FollowEvents()
    {
        if (!IsSignedIn) return;
        (Func<bool>, Func<string, CancellationToken, Task> AskAsync)[] missing = [.. Events.Where(static one => !one.IsHere())];
        if (missing.Length == 0) return;
        FeatureInstanceModule.Api.InvalidateListCache();
        string player = QueltoPlimsaServices.Get<INorvekApiService>().UserId!;
        foreach ((_, Func<string, CancellationToken, Task> askAsync) in missing)
        {
            try { await askAsync(player, default); }
            catch (Exception exception) { DLog.Log("[LiveRewards] A live event isn't known yet: " + exception.Message); }
        }
    }

    /// <summary>
    /// What the player has from his last visit may be over, or ends while he is here. The pass also asks again for a track that was paid and had no answer.
    /// </summary>
    static void SyncEvents()
    {
        if (!IsSignedIn) return;
        if (BattlePassModule.TryGetApi(out IBattlePassService? pass) && pass.IsInitialized) _ = ReportAsync(stop => pass.SyncAsync(null, stop));
        if (LavaQuestModule.TryGetApi(out ILavaQuestService? quest) && quest.IsInitialized) _ = ReportAsync(quest.SyncAllAsync);
        if (StreakTournamentModule.TryGetApi(out IStreakTournamentService? tournament) && tournament.IsInitialized) _ = ReportAsync(tournament.SyncAllAsync);
    }

    /// <summary>False when a season is over, or when the last try to learn its times had no answer.</summary>
    static bool HasSeason(IBattlePassService pass) =>
        pass.Containers.Values.All(static container => container.TryGetSeasonTiming(out FeatureInstanceTiming season) && !season.HasEnded);

    /// <summary>
    /// Gives the player what he has claimed and paid in a game that has made way: he has played on two devices, and the other one's game goes on.
    /// </summary>
    static void GiveClaimedElsewhere()
    {
        GameSaveManager saves = GameSaveManager.Instance;
        if (saves.OpenPurses.Count == 0) return;
        bool isAllGiven = true;
        foreach ((SaveMoneyData purse, SavePurchaseData purchases) in saves.OpenPurses.ToArray())
        {
            foreach ((string claim, Dictionary<string, int> rewards) in purse.givenRewards)
                if (MoneyManager.Instance.NoteGiven(claim, rewards)) Pay(rewards);
            foreach (OpenClaim claim in purse.openClaims)
                if (!MoneyManager.Instance.OpenClaims.Any(claim.IsSame)) MoneyManager.Instance.Open(claim);
            foreach ((string payment, string product) in purchases.paidProducts)
                if (!PurchaseManager.Instance.IsDelivered(payment))
                    isAllGiven &= SDKManager.OnPurchaseComplete(new() { ProductId = product, TransactionID = payment });
        }
        saves.ClosePurses(isAllGiven);
    }

    /// <summary>True when the player gets it now. Without an answer this fails, and the claim stays open.</summary>
    public static async Task<bool> ClaimAsync(OpenClaim claim)
    {
        OpenClaim? earlier = MoneyManager.Instance.OpenClaims.FirstOrDefault(claim.IsSame);
        if (earlier == null)
        {
            if (claim.kind == EOpenClaim.DailyReward)
            {
                if (!IsReached(claim)) return false;
                DailyRewardTrack track = TrackOf(claim)!;
                // A step that isn't reached in this round was earned in the last one.
                claim.round = track.ParticipationCount - (claim.number > track.CurrentStep ? 1 : 0);
            }
            MoneyManager.Instance.Open(claim);
            GameSaveManager.Instance.FlushAllToLocal();
            if (LocalSaveService.IsFailing)
            {
                // Once the server has let it go, only the saves know who is still to get it.
                MoneyManager.Instance.Close(claim);
                throw new IOException("The saves can't be written.");
            }
        }
        else claim = earlier;
        if (!UnderWay.TryGetValue(claim, out Task<bool>? asking)) UnderWay[claim] = asking = AskAsync(claim, earlier != null);
        try { return await asking; }
        finally { UnderWay.Remove(claim); }
    }

    /// <summary>Tells how many of them the player gets. What has no answer stays open and stops nothing.</summary>
    public static async Task<int> ClaimAllAsync(IEnumerable<OpenClaim> claims)
    {
        int given = 0;
        foreach (OpenClaim claim in claims.ToArray())
        {
            try
            {
                if (await ClaimAsync(claim)) given++;
            }
            catch (Exception exception) { DLog.Log($"[LiveRewards] {claim.kind} {claim.id} {claim.number}: {exception.Message}"); }
        }
        return given;
    }

    static async Task<bool> AskAsync(OpenClaim claim, bool wasAsked)
    {
        Answer answer = await (claim.kind switch
        {
            EOpenClaim.Gift => AskForGift(claim),
            EOpenClaim.DailyReward => AskForDailyReward(claim, wasAsked),
            _ => AskForRank(claim),
        });
        // Whoever has asked before and heard nothing is the one who has had it.
        bool isGiven = answer == Answer.Given || answer == Answer.Gone && wasAsked;
        Settle(claim, isGiven);
        return isGiven;
    }

    /// <summary>
    /// Ends a claim, and pays what was given. The player's other device notes the same reward by the same name, on whatever day it asks. A new account has
    /// rounds of its own.
    /// </summary>
    static void Settle(OpenClaim claim, bool isGiven)
    {
        if (!MoneyManager.Instance.Close(claim) || !isGiven) return;
        string name = $"{claim.kind} {claim.id} {claim.number}";
        if (claim.kind == EOpenClaim.DailyReward) name += $" {claim.round} {GameSaveManager.CurrentUserId}";
        if (MoneyManager.Instance.NoteGiven(name, claim.rewards)) Pay(claim.rewards);
    }

    static async Task<Answer> AskForGift(OpenClaim claim)
    {
        GiftClaimResult result = await GiftsModule.Api.ClaimAndGrantAsync([claim.id], new GiftTaker(claim));
        if (result.ClaimFailures is [{ Error: not GiftRefusedException and var error }]) throw error;
        return result.GrantedGifts.Count > 0 ? Answer.Given : Answer.Gone;
    }

    /// <summary>
    /// Asks for a daily reward. With a new round the server forgets what was taken, but nothing that was only reached: a step that the player had
    /// asked for and that isn't reached any more is his. One that he has reached again is another reward, which he hasn't asked for yet.
    /// </summary>
    static async Task<Answer> AskForDailyReward(OpenClaim claim, bool wasAsked)
    {
        if (wasAsked)
        {
            await DailyRewardsModule.Api.SyncAllAsync();
            if (claim.round > 0 && TrackOf(claim) is { } track && track.ParticipationCount > claim.round && track.CurrentStep >= claim.number)
                return Answer.Gone;
        }
        DailyRewardClaimResult result = await DailyRewardsModule.Api.ClaimAsync(claim.id, claim.number);
        return result.Success
            ? Answer.Given
            : StatusOf(claim) is DailyRewardTrackGoalStatus.Claimed or DailyRewardTrackGoalStatus.NotReached ? Answer.Gone : Answer.Refused;
    }

    /// <summary>Whether it can be claimed. Whoever has tapped in haste may have it by now.</summary>
    static bool IsReached(OpenClaim claim) => StatusOf(claim) == DailyRewardTrackGoalStatus.Unclaimed;

    static DailyRewardTrackGoalStatus? StatusOf(OpenClaim claim) => TrackOf(claim)?.Steps.Find(step => step.StepNum == claim.number)?.Status;

    static DailyRewardTrack? TrackOf(OpenClaim claim) =>
        DailyRewardsModule.Api.Containers.Values.SelectMany(static container => container.CurrentData?.Tracks ?? []).FirstOrDefault(track => track.TrackId == claim.id);

    /// <summary>The next race begins only when this one's reward is claimed.</summary>
    static async Task<Answer> AskForRank(OpenClaim claim)
    {
        IStreakTournamentContainer tournament = StreakTournamentModule.Api.GetContainer(claim.id);
        if (tournament.CurrentData?.Race is not { } race) throw new InvalidOperationException("The race isn't known yet.");
        StreakTournamentClaimLeaderboardRewardStatus status = (await tournament.ClaimLeaderboardRewardAsync(claim.number)).Status;
        if (status == StreakTournamentClaimLeaderboardRewardStatus.AlreadyClaimed) await ReportAsync(tournament.SyncAsync);
        return status switch
        {
            StreakTournamentClaimLeaderboardRewardStatus.Ok => Answer.Given,
            StreakTournamentClaimLeaderboardRewardStatus.OnlineRequired => throw new IOException("There is no network."),
            StreakTournamentClaimLeaderboardRewardStatus.NotFinished when race.CycleId <= claim.number => Answer.Refused,
            _ => Answer.Gone,
        };
    }

    sealed class GiftTaker(OpenClaim claim) : IGiftItemGrantHandler
    {
        public Task GrantItemsAsync(Gift gift, CancellationToken cancellationToken)
        {
            Settle(claim, true);
            return Task.CompletedTask;
        }
    }
}
