using GamePlay.Services;
using Quelto.Norvek;
using Quelto.Norvek.StreakTournament;
using Quelto.Plimsa.Core;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>The streak tournament on the developers' page.</summary>
static class StreakTournamentSection
{
    const int ShownRanks = 5;

    static IStreakTournamentService Service => StreakTournamentModule.Api;
    static StreakTournamentData? Data => Service.Containers.Count > 0 ? Service.CurrentData : null;

    public static void Add(Page screen)
    {
        if (!StreakTournamentModule.TryGetApi(out _)) return;
        screen.OpenFoldout("Streak tournament", true);
        screen.Label("Race", static () => Data?.Race is { } race
            ? $"{Data.Status}, {race.Progress} points, streak {race.CurrentMultiplierStep}, milestone {race.LastClaimedMilestoneNum} claimed"
            : "none");
        screen.Label("Cycle", static () => LiveOpsDebugger.DescribeEnd(Data?.CurrentCycleInfo?.Timing?.EndDeltaSeconds));
        screen.Label("Board", static () => string.Join(", ", Ranking().Take(ShownRanks).Select(static player => $"{player.DisplayName} {player.Points}")));
        LiveOpsDebugger.AddAction(screen, "Sync", static async () =>
        {
            await Service.SyncAllAsync();
            return "done";
        });
        LiveOpsDebugger.AddAction(screen, "Win a battle", static () =>
        {
            Service.RecordProgressItem("battle", 1);
            return Service.RecordStreakWin().Status;
        });
        LiveOpsDebugger.AddAction(screen, "Lose", static () => Service.RecordStreakLoss().Status);
        LiveOpsDebugger.AddAction(screen, "Claim the next milestone", static () =>
        {
            StreakTournamentClaimMilestoneResult result = Service.ClaimPersonalMilestone((Data?.Race?.LastClaimedMilestoneNum ?? 0) + 1);
            if (result.Status == StreakTournamentClaimMilestoneStatus.Ok) LiveRewards.Grant(result.Rewards);
            return result.Status;
        });
        LiveOpsDebugger.AddAction(screen, "Finish the race", static async () =>
            (await QueltoPlimsaServices.Get<IStreakTournamentDebugService>().ForceFinishAsync(Service.Containers.Keys.First()))?.Status);
        LiveOpsDebugger.AddAction(screen, "Claim for the rank", ClaimRank);
    }

    /// <summary>The answer has the next race: who wants to know what he has won has to look before.</summary>
    static async Task<object?> ClaimRank()
    {
        if (Data?.Race is not { } race) return "no race";
        int rank = Ranking().Select(static player => player.Id).ToList().IndexOf(NorvekPackage.ApiService.UserId) + 1;
        Dictionary<string, int> rewards = race.LeaderboardRewards.Find(reward => reward.Rank == rank)?.Rewards ?? [];
        StreakTournamentClaimLeaderboardRewardStatus status = (await Service.ClaimLeaderboardRewardAsync(race.CycleId)).Status;
        if (status == StreakTournamentClaimLeaderboardRewardStatus.Ok && rewards.Count > 0) LiveRewards.Grant(rewards);
        return $"{status}, rank {rank}";
    }

    static IEnumerable<PlayerData> Ranking() => Data?.Race?.Leaderboard.OrderBy(static player => player.PositionInRanking) ?? Enumerable.Empty<PlayerData>();
}
