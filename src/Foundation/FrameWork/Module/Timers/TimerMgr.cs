namespace FrameWork;

/// <summary>
/// Runs callbacks later: timers in frame time, callbacks at a time of day, and countdowns by the second. Nothing here allocates
/// once enough timers have been made.
/// </summary>
public sealed class TimerMgr : SingletonMono<TimerMgr>
{
    readonly List<Timer> timerList = [];
    readonly List<Timer> activeTimerList = [];
    readonly Queue<int> cacheKeyList = new();
    readonly List<PeriodicallyTimer> periodicallyTimerList = [];
    readonly List<CountDownTimer> countDownTimerList = [];
    readonly Queue<int> cacheCDKeyList = new();

    Func<DateTime> getTimeFunc = static () => App.Now.DateTime;
    DateTime curTime;

    /// <summary>
    /// The current second without the device's zone: it goes on when the clocks change. Frames see a new one a little late, now more and now less, and what
    /// is left of a second would make a countdown leave out some numbers and tell others twice.
    /// </summary>
    DateTime steadyTime;
    int lastHour, lastMin, lastSecond;

    // The loops read their place and end from fields after every callback, because a callback may wipe all timers.
    int tempIndex;
    int timerListCount;

    /// <summary>Calls back every so many seconds, so many times; for ever when the count is below 1.</summary>
    public Timer? AddTimer(int repeatCount, float repeatInterval, Action? callbackFunc, string debugKey = "")
    {
        if (callbackFunc == null) return null;
        if (!cacheKeyList.TryDequeue(out int key))
        {
            key = timerList.Count;
            timerList.Add(new(key));
        }
        Timer timer = timerList[key];
        timer.Set(repeatCount, repeatInterval, callbackFunc, debugKey);
        activeTimerList.Add(timer);
        return timer;
    }

    public Timer? AddLoopTimer(float repeatInterval, Action? callbackFunc, string debugKey = "") => AddTimer(0, repeatInterval, callbackFunc, debugKey);

    public Timer? AddSingleTimer(float waitTime, Action? callbackFunc, string debugKey = "") => AddTimer(1, waitTime, callbackFunc, debugKey);

    /// <summary>Calls back each day when the clock passes a time.</summary>
    public void RegisterPeriodically(int hour, int min, Action? callback)
    {
        if (callback != null) periodicallyTimerList.Add(new(null, hour, min, getTimeFunc(), callback));
    }

    /// <summary>Calls back each week when the clock passes a time on one day.</summary>
    public void RegisterPeriodically(DayOfWeek day, int hour, int min, Action? callback)
    {
        if (callback != null) periodicallyTimerList.Add(new(day, hour, min, getTimeFunc(), callback));
    }

    /// <summary>
    /// Reports the remaining whole seconds at each change of the clock's second, 0 last. They are real ones, also when summer time begins or ends.
    /// </summary>
    public CountDownTimer? StartCountDownTimer(int second, Action<int>? secondCallback)
    {
        if (secondCallback == null) return null;
        if (!cacheCDKeyList.TryDequeue(out int key))
        {
            key = countDownTimerList.Count;
            countDownTimerList.Add(new(key));
        }
        // The first report comes with the clock's next second, and shall still tell all of them.
        countDownTimerList[key].Set(steadyTime.AddSeconds(second + 1), secondCallback);
        return countDownTimerList[key];
    }

    public void SetGetTimeFunc(Func<DateTime> func)
    {
        getTimeFunc = func;
        ReadClock();
    }

    /// <summary>Wipes everything that is scheduled. Safe inside a callback.</summary>
    public void DestroyAllTimer()
    {
        foreach (Timer timer in timerList) timer.Stop();
        foreach (PeriodicallyTimer timer in periodicallyTimerList) timer.__Stop();
        foreach (CountDownTimer timer in countDownTimerList) timer.Stop();
        timerList.Clear();
        activeTimerList.Clear();
        cacheKeyList.Clear();
        periodicallyTimerList.Clear();
        countDownTimerList.Clear();
        cacheCDKeyList.Clear();
        tempIndex = timerListCount = 0;
    }

    /// <summary>Stops a timer. After a wipe its slot may hold another one: that one is left alone.</summary>
    internal void __RemoveTimer(Timer timer)
    {
        if (timer.timerKey < timerList.Count && timerList[timer.timerKey] == timer) timer.Stop();
    }

    internal void __RemoveCountDownTimer(CountDownTimer timer)
    {
        if (!timer.__IsRunning || timer.timerKey >= countDownTimerList.Count || countDownTimerList[timer.timerKey] != timer) return;
        timer.Stop();
        cacheCDKeyList.Enqueue(timer.timerKey);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        ReadClock();
    }

    protected override void OnFrame()
    {
        Fire(Time.Delta);
        DropStopped();
        ReadTime();
        if (curTime.Hour == lastHour && curTime.Minute == lastMin && curTime.Second == lastSecond) return;
        bool isNewMinute = curTime.Hour != lastHour || curTime.Minute != lastMin;
        lastHour = curTime.Hour;
        lastMin = curTime.Minute;
        lastSecond = curTime.Second;
        if (isNewMinute) CheckPeriodically();
        CountDown();
    }

    void ReadTime()
    {
        curTime = getTimeFunc();
        DateTime now = curTime - App.Now.Offset;
        steadyTime = now.AddTicks(-(now.Ticks % TimeSpan.TicksPerSecond));
    }

    void ReadClock()
    {
        ReadTime();
        lastHour = curTime.Hour;
        lastMin = curTime.Minute;
        lastSecond = curTime.Second;
    }

    /// <summary>A timer fires at most once a frame; what is scheduled meanwhile waits for the next.</summary>
    void Fire(float timePass)
    {
        timerListCount = activeTimerList.Count;
        for (tempIndex = 0; tempIndex < timerListCount; tempIndex++)
        {
            Timer timer = activeTimerList[tempIndex];
            if (timer.isPause || !timer.IsLive) continue;
            timer.waitTime += timePass;
            if (timer.waitTime < timer.repeatInterval) continue;
            timer.repeatCount--;
            timer.waitTime -= timer.repeatInterval;
            timer.callbackFunc!();
        }
    }

    void DropStopped()
    {
        int kept = 0;
        for (int i = 0; i < activeTimerList.Count; i++)
        {
            Timer timer = activeTimerList[i];
            if (timer.IsLive)
            {
                activeTimerList[kept++] = timer;
                continue;
            }
            timer.Stop();
            cacheKeyList.Enqueue(timer.timerKey);
        }
        activeTimerList.RemoveRange(kept, activeTimerList.Count - kept);
    }

    void CheckPeriodically()
    {
        timerListCount = periodicallyTimerList.Count;
        for (tempIndex = 0; tempIndex < timerListCount; tempIndex++) periodicallyTimerList[tempIndex].Check(curTime);
    }

    void CountDown()
    {
        timerListCount = countDownTimerList.Count;
        for (tempIndex = 0; tempIndex < timerListCount; tempIndex++)
        {
            CountDownTimer timer = countDownTimerList[tempIndex];
            if (timer.__IsRunning && timer.Report(steadyTime)) __RemoveCountDownTimer(timer);
        }
    }
}
