namespace FrameWork;

/// <summary>
/// A callback that runs later. Timers are used again after they stop: whoever keeps one longer notes <see cref="ReIdx"/> when
/// it starts, and leaves it alone once that has changed.
/// </summary>
public sealed class Timer
{
    internal readonly int timerKey;
    internal float repeatInterval;
    internal Action? callbackFunc;
    internal int repeatCount;
    internal float waitTime;
    internal string debugKey = "";
    internal bool isInfinite;
    internal bool isPause;
    internal bool isDestroy;

    internal Timer(int key) => timerKey = key;

    /// <summary>Seconds gathered towards the next firing.</summary>
    public float WaitTime => waitTime;

    /// <summary>Rises each time the timer stops.</summary>
    public int ReIdx { get; private set; }

    public void Pause() => isPause = true;
    public void Resume() => isPause = false;

    public void Destroy()
    {
        if (TimerMgr.Instance.Exists()) TimerMgr.Instance.__RemoveTimer(this);
    }

    public bool __IsDestroy() => isDestroy;

    public bool __NeedToStop() => !isDestroy && !isInfinite && repeatCount <= 0;

    internal bool IsLive => !isDestroy && (isInfinite || repeatCount > 0);

    internal void Set(int count, float interval, Action callback, string label)
    {
        repeatCount = count;
        repeatInterval = interval;
        callbackFunc = callback;
        debugKey = label;
        waitTime = 0;
        isInfinite = count < 1;
        isPause = isDestroy = false;
    }

    internal void Stop()
    {
        if (isDestroy) return;
        callbackFunc = null;
        isDestroy = true;
        isInfinite = isPause = false;
        repeatCount = -1;
        repeatInterval = waitTime = 0;
        ReIdx++;
    }
}
