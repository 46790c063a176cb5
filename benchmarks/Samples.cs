using Microsoft.Diagnostics.NETCore.Client;
using Microsoft.Diagnostics.Tracing.Etlx;
using Microsoft.Diagnostics.Tracing.Parsers;
using Microsoft.Diagnostics.Tracing.Parsers.Clr;

namespace Benchmarks;

/// <summary>The stacks of this thread, caught while it works: some hundred a second for the time, one every 100 KB for the memory.</summary>
sealed class Samples
{
    /// <summary>Who does the work, by the beginning of a method's full name. The innermost call that has an owner counts.</summary>
    static readonly (string Start, string Part)[] Owners =
    [
        ("Engine.Physics.", "physics"), ("Engine.Skeletons.", "skeletons"), ("Engine.Paths.", "paths"), ("Engine.UI.", "ui"), ("Engine.Text.", "ui"),
        ("Engine.Animation.", "animation"), ("Engine.Tweens.", "animation"), ("Engine.Drawing.", "particles"), ("Engine.Audio.", "audio"),
        ("FrameWork.AudioMgr", "audio"), ("FrameWork.UI", "ui"), ("GamePlay.Panel.", "ui"),
        ("GamePlay.Battle.Bullet", "bullets"), ("GamePlay.Battle.MachineGun", "bullets"),
        ("GamePlay.Battle.Map", "map"), ("GamePlay.Battle.Damage", "damage"), ("GamePlay.Battle.HitNum", "damage"), ("GamePlay.Battle.", "units"),
    ];

    /// <summary>Each stack as method names, innermost first.</summary>
    public List<string[]> Times { get; } = [];
    public List<string[]> Allocations { get; } = [];

    public static Samples Take(Action call, int rounds)
    {
        string file = Path.GetTempFileName();
        DiagnosticsClient client = new(Environment.ProcessId);
        using (EventPipeSession session = client.StartEventPipeSession(
        [
            new("Microsoft-DotNETCore-SampleProfiler", System.Diagnostics.Tracing.EventLevel.Informational),
            new("Microsoft-Windows-DotNETRuntime", System.Diagnostics.Tracing.EventLevel.Verbose,
                (long)(ClrTraceEventParser.Keywords.GC | ClrTraceEventParser.Keywords.Loader | ClrTraceEventParser.Keywords.Jit)),
        ]))
        {
            Task copy = Task.Run(async () =>
            {
                await using FileStream to = File.Create(file);
                await session.EventStream.CopyToAsync(to);
            });
            for (int i = 0; i < rounds; i++) call();
            session.Stop();
            copy.Wait();
        }
        Samples samples = new();
        samples.Read(TraceLog.CreateFromEventPipeDataFile(file));
        File.Delete(file);
        return samples;
    }

    /// <summary>The parts of the game by their share, largest first.</summary>
    public static IEnumerable<(string Part, double Share)> Shares(List<string[]> stacks) =>
        stacks.CountBy(PartOf).OrderByDescending(static part => part.Value).Select(part => (part.Key, part.Value / (double)stacks.Count));

    /// <summary>The methods by the share of stacks in which they stand; the first figure counts those where they are innermost.</summary>
    public static IEnumerable<string> Calls(List<string[]> stacks, string what, int most)
    {
        Dictionary<string, int> own = stacks.CountBy(static stack => stack[0]).ToDictionary();
        yield return $"{what}: {stacks.Count} samples; own %, with all it calls %";
        var methods = stacks.SelectMany(static stack => stack.Distinct()).CountBy(static method => method);
        foreach ((string method, int count) in methods.OrderByDescending(static method => method.Value).Take(most))
            yield return $"{100.0 * own.GetValueOrDefault(method) / stacks.Count,6:0.0} {100.0 * count / stacks.Count,6:0.0}  {method}";
    }

    static string PartOf(string[] stack)
    {
        foreach (string method in stack)
            foreach ((string start, string part) in Owners)
                if (method.StartsWith(start, StringComparison.Ordinal)) return part;
        return "rest";
    }

    void Read(string log)
    {
        using (TraceLog trace = new(log))
        {
            foreach (Microsoft.Diagnostics.Tracing.TraceEvent one in trace.Events)
            {
                List<string[]>? into = one.ProviderName == "Microsoft-DotNETCore-SampleProfiler" ? Times
                    : one is GCAllocationTickTraceData ? Allocations
                    : null;
                if (into == null) continue;
                List<string> stack = [];
                if (one is GCAllocationTickTraceData tick) stack.Add("new " + tick.TypeName);
                for (TraceCallStack? call = one.CallStack(); call != null; call = call.Caller)
                {
                    // The halt for the sample isn't the game's.
                    if (!call.CodeAddress.FullMethodName.Contains("PollGC", StringComparison.Ordinal)) stack.Add(call.CodeAddress.FullMethodName);
                }
                // Other threads only wait.
                if (stack.Exists(static method => method.Contains(".Samples.Take(", StringComparison.Ordinal))) into.Add([.. stack]);
            }
        }
        File.Delete(log);
    }
}
