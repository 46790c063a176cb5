using System.Diagnostics;

namespace Base;

/// <summary>Marks the milestones of the start-up in the log of debug builds.</summary>
public static class BootTimer
{
    [Conditional("DEBUG")]
    public static void Mark(string label) => DLog.Log($"[BootTimer] {Environment.TickCount64 - StartedAt} ms: {label}");

    static readonly long StartedAt = Environment.TickCount64;
}
