using Quelto.Norvek.LavaQuest;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>
/// The lava quest on the developers' page. In a run the player wins one level after the other, while fewer and fewer of his rivals are left, whom the server
/// makes up. A defeat ends the run unless he resurrects. Whoever has won all levels claims a prize.
/// </summary>
static class LavaQuestSection
{
    static ILavaQuestService Service => LavaQuestModule.Api;
    static LavaQuestData? Data => Service.Containers.Count > 0 ? Service.CurrentData : null;

    public static void Add(Page screen)
    {
        if (!LavaQuestModule.TryGetApi(out _)) return;
        screen.OpenFoldout("Lava quest", true);
        screen.Label("Run", static () => Data?.Run is { } run
            ? $"{run.State}, level {run.CurrentStep} of {Data.Info?.TotalLevels}, {run.CurrentSurvivors} left, {run.ResurrectCount} resurrections"
            : "none");
        screen.Label("Cycle", static () => LiveOpsDebugger.DescribeEnd(Data?.Info?.CurrentCycleTiming?.EndDeltaSeconds));
        screen.Label("Pause", static () => Service.Containers.Values.FirstOrDefault() is { IsCooldownElapsed: false } quest
            ? $"{quest.TimeUntilCooldownElapsed:mm\\:ss}"
            : "none");
        LiveOpsDebugger.AddSync(screen, Service.SyncAllAsync);
        LiveOpsDebugger.AddAction(screen, "Start", static async () =>
        {
            // The server may not know yet how the last run ended.
            await Service.SyncAllAsync();
            return (await Service.StartAsync()).Status;
        });
        LiveOpsDebugger.AddAction(screen, "Win a level", static () => Service.LevelWin().Status);
        LiveOpsDebugger.AddAction(screen, "Lose", static () => Service.LevelLose().Status);
        LiveOpsDebugger.AddAction(screen, "Resurrect", static () => Service.Resurrect().Status);
        LiveOpsDebugger.AddAction(screen, "Claim", static () =>
        {
            LavaQuestClaimResult result = Service.Claim();
            return result.Status == LavaQuestClaimStatus.Ok
                ? LiveOpsDebugger.Take($"{Service.Containers.Keys.First()} run {result.Data!.Run!.RunId}", result.Rewards, Service.SyncAllAsync)
                : result.Status;
        });
    }
}
