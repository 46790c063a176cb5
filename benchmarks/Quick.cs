/*
 * Lists the quick benchmarks and gives them a common stopwatch and output format.
 */
using System.Diagnostics;
using System.Globalization;

namespace Benchmarks;

/// <summary>The quick figures, and what measuring them takes.</summary>
static class Quick
{
    public static readonly Func<IEnumerable<string>>[] All =
    [
        FrameBenchmark.Measure, DrawBenchmark.Measure, TablesBenchmark.Measure, PhysicsBenchmark.Measure,
        MotionBenchmark.Measure, BusyBenchmark.Measure, MapBenchmark.Measure, StartBenchmark.Measure,
    ];

    /// <summary>
    /// The invariant culture keeps the point as decimal sign everywhere: 1234.5678 becomes
    /// 1234.568.
    /// </summary>
    public static string Line(string name, double value, string unit) => string.Create(CultureInfo.InvariantCulture, $"{name} {value:0.###} {unit}");

    /// <summary>The median time of a call in microseconds, after a warm-up, and the bytes it allocates.</summary>
    public static (double Microseconds, double Bytes) Time(Action call, int rounds = 300)
    {
        for (int i = 0; i < rounds; i++) call();
        double[] times = new double[rounds];
        // Taken after the array of times is made, so that it is not counted. Allocations on other
        // threads are not seen.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < rounds; i++)
        {
            long start = Stopwatch.GetTimestamp();
            call();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        }
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Array.Sort(times);
        // Of 300 sorted times this is number 151. Rounds must be at least 1, or there is no time
        // to take.
        return (times[rounds / 2], bytes / (double)rounds);
    }
}
