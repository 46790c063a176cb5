using GamePlay.Services;
using Quelto.Norvek.LavaQuest;
using Quelto.Plimsa.Core;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>The lava quest on the developers' page.</summary>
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
        screen.Label("Pause", static () => Service.Containers.Keys.FirstOrDefault() is { } container
            ? $"until {QueltoPlimsaServices.Get<ILavaQuestDebugService>().GetCooldownDebugInfo(container).EstimateEndUtc?.ToString("HH:mm:ss") ?? "now"}"
            : "");
        LiveOpsDebugger.AddAction(screen, "Sync", static async () =>
        {
            await Service.SyncAllAsync();
            return "done";
        });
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
            if (result.Status == LavaQuestClaimStatus.Ok) LiveRewards.Grant(result.Rewards);
            return result.Status;
        });
    }
}
