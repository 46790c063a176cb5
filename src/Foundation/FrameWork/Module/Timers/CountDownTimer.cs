namespace FrameWork;

/// <summary>Counts the whole seconds down to a moment. Used again after it stops, as <see cref="Timer"/> is.</summary>
public sealed class CountDownTimer
{
    internal readonly int timerKey;
    Action<int>? secondCallback;
    DateTime targetDT;

    internal CountDownTimer(int key) => timerKey = key;

    public int ReIdx { get; private set; }

    public bool __IsRunning { get; private set; }

    public void Destroy()
    {
        if (TimerMgr.Instance.Exists()) TimerMgr.Instance.__RemoveCountDownTimer(this);
    }

    internal void Set(DateTime target, Action<int> callback)
    {
        targetDT = target;
        secondCallback = callback;
        __IsRunning = true;
    }

    /// <summary>Reports the seconds that are left; true when that was the last report.</summary>
    internal bool Report(DateTime now)
    {
        int left = (int)(targetDT - now).TotalSeconds;
        int use = ReIdx;
        secondCallback!(left);
        return left < 1 && use == ReIdx;
    }

    internal void Stop()
    {
        if (!__IsRunning) return;
        secondCallback = null;
        __IsRunning = false;
        ReIdx++;
    }
}
