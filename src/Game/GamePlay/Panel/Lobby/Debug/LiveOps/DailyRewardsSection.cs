using GamePlay.Services;
using Quelto.Norvek.DailyRewards;
using Quelto.Plimsa.Core;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>The daily rewards on the developers' page.</summary>
static class DailyRewardsSection
{
    static IDailyRewardsService Service => DailyRewardsModule.Api;
    static IDailyRewardsDebugService Debug => QueltoPlimsaServices.Get<IDailyRewardsDebugService>();
    static DailyRewardData? Data => Service.Containers.Count > 0 ? Service.CurrentData : null;
    static string Container => Service.Containers.Keys.First();

    public static void Add(Page screen)
    {
        if (!DailyRewardsModule.TryGetApi(out _)) return;
        screen.OpenFoldout("Daily rewards", true);
        screen.Label("Streak", static () => Data?.Streak is { } streak ? $"{streak.Status}, {streak.StreakLength} days" : "none");
        screen.Label("Day", static () => LiveOpsDebugger.DescribeEnd(Data?.Streak?.CurrentCycleTiming?.EndDeltaSeconds));
        screen.Label("Steps", static () => string.Join("; ", Data?.Tracks.Select(Describe) ?? []));
        LiveOpsDebugger.AddAction(screen, "Sync", static async () =>
        {
            await Service.SyncAllAsync();
            return "done";
        });
        LiveOpsDebugger.AddAction(screen, "Claim the next", ClaimNext);
        LiveOpsDebugger.AddAction(screen, "Claim all", static async () => Take((await Service.ClaimAllPendingRewardsAsync(null)).Rewards));
        LiveOpsDebugger.AddAction(screen, "Next day", static async () => (await Debug.ForceAdvanceAsync(Container, 1))?.Streak?.StreakLength);
        LiveOpsDebugger.AddAction(screen, "Break the streak", static async () => (await Debug.SetStreakStatusAsync(Container, DailyRewardStreakStatus.Stopped))?.Streak?.Status);
        LiveOpsDebugger.AddAction(screen, "Resurrect", static async () => (await Service.ResurrectAsync(null)).Success);
        LiveOpsDebugger.AddAction(screen, "Forfeit", static async () => (await Service.ForfeitAsync(null)).Success);
    }

    static async Task<object?> ClaimNext()
    {
        foreach (DailyRewardTrack track in Data?.Tracks ?? [])
        {
            if (track.Steps.Find(static goal => goal.Status == DailyRewardTrackGoalStatus.Unclaimed) is not { } goal) continue;
            return (await Service.ClaimAsync(track.TrackId!, goal.StepNum)).Success ? Take(goal.Rewards) : "refused";
        }
        return "nothing to claim";
    }

    static string Take(IReadOnlyDictionary<string, int> rewards)
    {
        LiveRewards.Grant(rewards);
        return LiveOpsDebugger.Describe(rewards);
    }

    static string Describe(DailyRewardTrack track) => $"{track.TrackId} {string.Concat(track.Steps.Select(static goal => goal.Status switch
    {
        DailyRewardTrackGoalStatus.Claimed => "●",
        DailyRewardTrackGoalStatus.Unclaimed => "○",
        _ => "–",
    }))}";
}
