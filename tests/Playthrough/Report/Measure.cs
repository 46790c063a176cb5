using System.Diagnostics;
using System.Runtime;
using Engine;
using FrameWork;

namespace Playthrough;

/// <summary>Time and memory that the frames of a battle take.</summary>
sealed class Measure
{
    const int MostToTell = 20;

    readonly List<FrameCost> frames = [];
    readonly GlobalReceiver onOpen;
    string opened = "";

    public Measure()
    {
        onOpen = args => opened += " " + ((Type)args[0]).Name;
        MessageCenter.Register(MessageConst.PanelOpen, onOpen);
    }

    public double Median => At(0.5);
    public double P99 => At(0.99);
    public double BytesPerFrame => frames.Count == 0 ? 0 : Math.Round(frames.Average(static frame => frame.Bytes));

    /// <summary>The longest frames, with what they were busy with.</summary>
    public IEnumerable<string> Longest =>
        frames.OrderByDescending(static frame => frame.Milliseconds).Take(MostToTell).Select(static frame => frame.ToString());

    public async ValueTask Frame(Func<ValueTask> frame)
    {
        opened = "";
        TimeSpan compiling = JitInfo.GetCompilationTime(true), collecting = GC.GetTotalPauseDuration();
        long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        await frame();
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        frames.Add(new(Time.Elapsed, milliseconds, JitInfo.GetCompilationTime(true) - compiling, GC.GetTotalPauseDuration() - collecting, bytes, opened));
    }

    public void ForgetLast() => frames.RemoveAt(frames.Count - 1);

    public void Close() => MessageCenter.UnRegister(MessageConst.PanelOpen, onOpen);

    double At(double share) =>
        frames.Count == 0 ? 0 : Math.Round(frames.Select(static frame => frame.Milliseconds).Order().ElementAt((int)(share * (frames.Count - 1))), 3);

    /// <param name="At">When it ran, in seconds since the start.</param>
    /// <param name="Milliseconds">How long it took.</param>
    /// <param name="Compiling">The part of it that went into code which ran for the first time.</param>
    /// <param name="Collecting">The part of it in which garbage was collected.</param>
    /// <param name="Bytes">The memory it took.</param>
    /// <param name="Opened">The screens that it opened.</param>
    readonly record struct FrameCost(double At, double Milliseconds, TimeSpan Compiling, TimeSpan Collecting, long Bytes, string Opened)
    {
        public override string ToString() => FormattableString.Invariant(
            $"{At,7:0.00} s: {Milliseconds,5:0.0} ms, compiling {Compiling.TotalMilliseconds:0.0}, ")
            + FormattableString.Invariant($"collecting {Collecting.TotalMilliseconds:0.0}, {Bytes / 1000} KB{Opened}");
    }
}
