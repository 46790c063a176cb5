/*
 * Adds the daily rewards foldout to the live ops page, with labels for the current state and
 * buttons that act on it. Labels and claims read Data, which is null while the service has no
 * containers. Claims are built from the unclaimed steps in Reached and go through LiveRewards,
 * while the buttons that force a day or a streak status use the debug service.
 * LiveOpsDebugger.AddAction shows each button's result or its exception's message.
 */
using GamePlay.Services;
using Quelto.Norvek.DailyRewards;
using Quelto.Plimsa.Core;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>
/// The daily rewards on the developers' page. Each day on which the player comes brings him a step with a reward. A day left out breaks his streak: he goes
/// on with it ("resurrect") or begins anew ("forfeit").
/// </summary>
static class DailyRewardsSection
{
    static IDailyRewardsService Service => DailyRewardsModule.Api;
    static IDailyRewardsDebugService Debug => QueltoPlimsaServices.Get<IDailyRewardsDebugService>();
    /// <summary>
    /// The count is checked first, so CurrentData is read only when there is a container.
    /// </summary>
    static DailyRewardData? Data => Service.Containers.Count > 0 ? Service.CurrentData : null;
    /// <summary>
    /// Throws when there are no containers; the buttons that use it then show the exception's
    /// message.
    /// </summary>
    static string Container => Service.Containers.Keys.First();

    /// <summary>What the player can claim now.</summary>
    static IEnumerable<OpenClaim> Reached =>
        from track in Data?.Tracks ?? []
        from step in track.Steps
        where step.Status == DailyRewardTrackGoalStatus.Unclaimed
        select new OpenClaim { kind = EOpenClaim.DailyReward, id = track.TrackId!, number = step.StepNum, rewards = step.Rewards };

    public static void Add(Page screen)
    {
        // Without the module the page gets no foldout, and Service is not touched.
        if (!DailyRewardsModule.TryGetApi(out _)) return;
        screen.OpenFoldout("Daily rewards", true);
        screen.Label("Streak", static () => Data?.Streak is { } streak ? $"{streak.Status}, {streak.StreakLength} days" : "none");
        screen.Label("Day", static () => LiveOpsDebugger.DescribeEnd(Data?.Streak?.CurrentCycleTiming?.EndDeltaSeconds));
        screen.Label("Steps", static () => string.Join("; ", Data?.Tracks.Select(Describe) ?? []));
        LiveOpsDebugger.AddSync(screen, Service.SyncAllAsync);
        // Reached is evaluated at the press, so it follows the data of that moment. Only the first
        // open step is claimed, and a false answer reads "refused".
        LiveOpsDebugger.AddAction(screen, "Claim the next", static async () => Reached.FirstOrDefault() is { } claim
            ? await LiveRewards.ClaimAsync(claim) ? LiveOpsDebugger.Describe(claim.rewards) : "refused"
            : "nothing to claim");
        LiveOpsDebugger.AddAction(screen, "Claim all", static async () => await LiveOpsDebugger.ClaimAll(Reached));
        // Moves the container on by one day and answers with the streak's new length.
        LiveOpsDebugger.AddAction(screen, "Next day", static async () => (await Debug.ForceAdvanceAsync(Container, 1))?.Streak?.StreakLength);
        // Sets the status directly, so that no day has to be missed first.
        LiveOpsDebugger.AddAction(screen, "Break the streak", static async () => (await Debug.SetStreakStatusAsync(Container, DailyRewardStreakStatus.Stopped))?.Streak?.Status);
        LiveOpsDebugger.AddAction(screen, "Resurrect", static async () => (await Service.ResurrectAsync(null)).Success);
        LiveOpsDebugger.AddAction(screen, "Forfeit", static async () => (await Service.ForfeitAsync(null)).Success);
    }

    /// <summary>
    /// One sign for each step, in order: a claimed, an unclaimed and any other step read "●○–"
    /// after the track's id.
    /// </summary>
    static string Describe(DailyRewardTrack track) => $"{track.TrackId} {string.Concat(track.Steps.Select(static goal => goal.Status switch
    {
        DailyRewardTrackGoalStatus.Claimed => "●",
        DailyRewardTrackGoalStatus.Unclaimed => "○",
        _ => "–",
    }))}";
}
