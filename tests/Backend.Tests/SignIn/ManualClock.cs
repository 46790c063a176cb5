namespace Backend.Tests.SignIn;

/// <summary>A clock that stands still until the test moves it, and wakes whoever waited for that moment.</summary>
sealed class ManualClock : TimeProvider
{
    readonly Lock turn = new();
    readonly HashSet<Alarm> alarms = [];
    DateTimeOffset now = new(2026, 3, 2, 10, 0, 0, TimeSpan.Zero);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override DateTimeOffset GetUtcNow() => now;
    public override long GetTimestamp() => now.Ticks;

    public void Advance(double seconds)
    {
        Alarm[] due;
        lock (turn)
        {
            now += TimeSpan.FromSeconds(seconds);
            due = [.. alarms.Where(alarm => alarm.At <= now)];
            alarms.ExceptWith(due);
        }
        foreach (Alarm alarm in due) alarm.Ring();
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        Alarm alarm = new(this, () => callback(state));
        alarm.Change(dueTime, period);
        return alarm;
    }

    sealed class Alarm(ManualClock clock, Action ring) : ITimer
    {
        public DateTimeOffset At { get; private set; }

        public void Ring() => ring();

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock.turn)
            {
                clock.alarms.Remove(this);
                if (dueTime < TimeSpan.Zero) return true;
                At = clock.now + dueTime;
                return clock.alarms.Add(this);
            }
        }

        public void Dispose()
        {
            lock (clock.turn) clock.alarms.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
