using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Counts on while the machine sleeps, which .NET's own clocks don't on Linux.</summary>
static partial class BootClock
{
    const int BootTime = 7;

    public static double Seconds => OperatingSystem.IsLinux() && Read(BootTime, out Moment now) == 0
        ? now.Seconds + now.Nanoseconds / 1e9
        : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Moment now);

    struct Moment
    {
        public nint Seconds, Nanoseconds;
    }
}
