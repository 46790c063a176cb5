using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Counts on while the machine sleeps, which .NET's own clocks do on Windows alone.</summary>
static partial class BootClock
{
    /// <summary>The number of Linux's clock that counts on while the machine sleeps. The one that it calls monotonic doesn't.</summary>
    const int LinuxBootTime = 7;

    /// <summary>The number of such a clock on macOS, where the monotonic one counts on.</summary>
    const int MacMonotonic = 6;

    public static double Seconds => !OperatingSystem.IsWindows() && Read(OperatingSystem.IsMacOS() ? MacMonotonic : LinuxBootTime, out Moment now) == 0
        ? now.Seconds + now.Nanoseconds / 1e9
        : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Moment now);

    struct Moment
    {
        public nint Seconds, Nanoseconds;
    }
}
