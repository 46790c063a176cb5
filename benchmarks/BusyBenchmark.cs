using Engine.Drawing;

namespace Benchmarks;

/// <summary>What a frame of the busiest battle costs, and who takes how much of it.</summary>
static class BusyBenchmark
{
    const int Frames = 1200, CallsToName = 60;

    public static IEnumerable<string> Measure() => Measure(false);

    /// <summary>The same for whoever looks for a cost: names the calls in which most time and memory go.</summary>
    public static IEnumerable<string> Explain() => Measure(true);

    static IEnumerable<string> Measure(bool namesCalls)
    {
        using BusyBattle battle = new();
        DrawList list = new();
        (double alone, _) = Quick.Time(battle.Frame, Frames);
        battle.CallHelpers();
        (double frame, double bytes) = Quick.Time(battle.Frame, Frames);
        (double draw, _) = Quick.Time(() => Camera.DrawAll(list));
        yield return Quick.Line("busy.sim_ms", frame / 1000, "ms");
        yield return Quick.Line("busy.helpers_ratio", frame / alone, "x");
        yield return Quick.Line("busy.drawlist_ms", draw / 1000, "ms");
        yield return Quick.Line("busy.drawcalls", list.Commands.Length, "calls");
        yield return Quick.Line("busy.alloc_bytes", bytes, "bytes");

        Samples samples = Samples.Take(battle.Frame, Frames * (namesCalls ? 10 : 2));
        foreach ((string part, double share) in Samples.Shares(samples.Times)) yield return Quick.Line($"busy.sim_ms.{part}", share * 100, "%");
        if (!namesCalls) yield break;
        // So little is allocated that it takes many frames to tell by whom.
        foreach ((string part, double share) in Samples.Shares(samples.Allocations)) yield return Quick.Line($"busy.alloc_bytes.{part}", share * 100, "%");
        yield return battle.ToString();
        foreach (string line in Samples.Calls(samples.Times, "time", CallsToName)) yield return line;
        foreach (string line in Samples.Calls(samples.Allocations, "memory", CallsToName)) yield return line;
        foreach (DrawPass pass in list.Passes.ToArray()) yield return $"pass {pass}";
        foreach (DrawCommand pass in list.Commands.ToArray()) yield return $"command {pass}";
    }
}
