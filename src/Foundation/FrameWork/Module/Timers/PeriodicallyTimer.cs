namespace FrameWork;

/// <summary>A callback at a time of day, each day or on one day of the week.</summary>
public sealed class PeriodicallyTimer(DayOfWeek? day, int hour, int min, DateTime start, Action callback)
{
    readonly bool checkDay = day.HasValue;
    readonly DayOfWeek targetDay = day ?? default;
    Action? callback = callback;
    DateTime lastDT = start;

    /// <summary>Notes the time before it calls, so that a callback that throws isn't called again in the next frame.</summary>
    internal void Check(DateTime now)
    {
        if (callback == null) return;
        bool isDue = TimeUtils.CheckTimePass(checkDay, targetDay, hour, min, now, lastDT);
        lastDT = now;
        if (isDue) callback();
    }

    public void __Stop() => callback = null;
}
