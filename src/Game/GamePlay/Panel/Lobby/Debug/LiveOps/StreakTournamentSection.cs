using Engine.Drawing;
using GamePlay.Services;
using Quelto.Norvek;
using Quelto.Norvek.StreakTournament;
using Quelto.Plimsa.Core;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>
/// The streak tournament on the developers' page: a race for points against players whom the server makes up. Battles won in a row multiply the points,
/// until one is lost. Milestones on the way have rewards, and so has the rank in the end.
/// </summary>
static class StreakTournamentSection
{
    const int ShownRanks = 5;

    static IStreakTournamentService Service => StreakTournamentModule.Api;
    static StreakTournamentData? Data => Service.Containers.Count > 0 ? Service.CurrentData : null;
    static string Container => Service.Containers.Keys.First();

    public static void Add(Page screen)
    {
        if (!StreakTournamentModule.TryGetApi(out _)) return;
        screen.OpenFoldout("Streak tournament", true);
        screen.Label("Race", static () => Data?.Race is { } race
            ? $"{Data.Status}, {race.Progress} points, streak {race.CurrentMultiplierStep}, milestone {race.LastClaimedMilestoneNum} claimed"
            : "none");
        screen.Label("Cycle", static () => LiveOpsDebugger.DescribeEnd(Data?.CurrentCycleInfo?.Timing?.EndDeltaSeconds));
        for (int i = 1; i <= ShownRanks; i++)
        {
            int rank = i;
            screen.Label($"Rank {rank}", () => At(rank) is { } player ? $"{player.DisplayName} {player.Points}" : "", () => FaceOf(At(rank)));
        }
        LiveOpsDebugger.AddSync(screen, Service.SyncAllAsync);
        LiveOpsDebugger.AddAction(screen, "Win a battle", static () =>
        {
            Service.RecordProgressItem("battle", 1);
            return Service.RecordStreakWin().Status;
        });
        LiveOpsDebugger.AddAction(screen, "Lose", static () => Service.RecordStreakLoss().Status);
        LiveOpsDebugger.AddAction(screen, "Claim the next milestone", static () =>
        {
            StreakTournamentClaimMilestoneResult result = Service.ClaimPersonalMilestone((Data?.Race?.LastClaimedMilestoneNum ?? 0) + 1);
            if (result.Status != StreakTournamentClaimMilestoneStatus.Ok) return result.Status;
            string claim = $"{Container} {result.Data!.Race!.CycleId} milestone {result.Milestone!.MilestoneNum}";
            return LiveOpsDebugger.Take(claim, result.Rewards, Service.SyncAllAsync);
        });
        LiveOpsDebugger.AddAction(screen, "Finish the race", static async () =>
        {
            // The server ranks the points that it knows.
            await Service.SyncAllAsync();
            return (await QueltoPlimsaServices.Get<IStreakTournamentDebugService>().ForceFinishAsync(Container))?.Status;
        });
        LiveOpsDebugger.AddAction(screen, "Claim for the rank", ClaimRank);
    }

    /// <summary>The answer has the next race: who wants to know what he has won has to look before.</summary>
    static async Task<object?> ClaimRank()
    {
        if (Data is not { Status: StreakTournamentRaceStatus.Finished, Race: { } race }) return "The race isn't over.";
        int rank = race.Leaderboard.Find(static player => player.Id == NorvekPackage.ApiService.UserId)?.PositionInRanking ?? 0;
        OpenClaim claim = new()
        {
            kind = EOpenClaim.TournamentRank, id = Container, number = race.CycleId,
            rewards = race.LeaderboardRewards.Find(reward => reward.Rank == rank)?.Rewards ?? [],
        };
        return $"rank {rank}: {(await LiveRewards.ClaimAsync(claim) ? LiveOpsDebugger.Describe(claim.rewards) : "refused")}";
    }

    static PlayerData? At(int rank) => Data?.Race?.Leaderboard.Find(player => player.PositionInRanking == rank);

    /// <summary>The server's own participants have none; each keeps the one that he gets here.</summary>
    static Sprite? FaceOf(PlayerData? player) => player == null
        ? null
        : BotPortraitAssigner.Assign(Data?.Race?.Leaderboard, StreakTournamentModule.Settings.BotPortraits).GetValueOrDefault(player.Id ?? "");
}
