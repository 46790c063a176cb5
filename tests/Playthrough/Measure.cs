using System.Diagnostics;

namespace Playthrough;

/// <summary>Time and memory that the frames of a battle take.</summary>
sealed class Measure
{
    readonly List<double> milliseconds = [];
    long allocated, last;

    public double Median => At(0.5);
    public double P99 => At(0.99);
    public double BytesPerFrame => milliseconds.Count == 0 ? 0 : Math.Round(allocated / (double)milliseconds.Count);

    public async ValueTask Frame(Func<ValueTask> frame)
    {
        long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        await frame();
        milliseconds.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        last = GC.GetAllocatedBytesForCurrentThread() - before;
        allocated += last;
    }

    public void ForgetLast()
    {
        milliseconds.RemoveAt(milliseconds.Count - 1);
        allocated -= last;
    }

    double At(double share)
    {
        if (milliseconds.Count == 0) return 0;
        milliseconds.Sort();
        return Math.Round(milliseconds[(int)(share * (milliseconds.Count - 1))], 3);
    }
}
