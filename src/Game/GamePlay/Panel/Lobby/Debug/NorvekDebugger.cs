using Quelto.Norvek.Profiling;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Debugger;

namespace GamePlay.Panel;

/// <summary>The calls to the account server, as a list over the game.</summary>
public sealed class NorvekDebugger : CustomDebugger
{
    public override bool ReSetupScreenOnShown => true;

    public override string GetTitle() => "Account server";
    public override int GetOrderIndex() => 1;

    public override void SetupScreen(Quelto.Plimsa.Debugger.Screen screen)
    {
        if (QueltoPlimsaServices.TryGet(out NorvekProfiler? profiler)) screen.Toggle("Show the last calls", profiler.IsOverlayShown, profiler.ShowDebugOverlay);
        else screen.Label("Needs a server: start with --account backend");
    }
}
