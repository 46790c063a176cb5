namespace GamePlay.Battle;

/// <summary>A callback in battle time.</summary>
public sealed class BattleTimer : BattleClock
{
    float repeatInterval;
    Action? callbackFunc;
    int repeatCount;
    float waitTime;
    string debugKey = "";
    bool isInfinite;

    internal override bool IsOver => isDestroy || (!isInfinite && repeatCount < 1);

    public override void Destroy() => BattleTimerMgr.Timers.Remove(this);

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

    /// <summary>Moves the timer on. It fires at most once, however long the frame; what is left of that counts on.</summary>
    internal override void Advance(float deltaTime)
    {
        if (IsOver || isPause) return;
        waitTime += deltaTime;
        if (waitTime < repeatInterval) return;
        repeatCount--;
        waitTime -= repeatInterval;
        try { callbackFunc!(); }
        catch (Exception exception) { DLog.LogError($"[BattleTimer] {debugKey}: {exception}"); }
    }

    internal override void Stop()
    {
        callbackFunc = null;
        isDestroy = true;
        isInfinite = isPause = false;
        repeatCount = -1;
        repeatInterval = waitTime = 0;
    }
}
