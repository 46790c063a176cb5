using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>Callbacks and tweens in battle time: at the battle's speed, held by its pause, gone with its end.</summary>
public static class BattleTimerMgr
{
    internal static readonly BattleClocks<BattleTimer> Timers = new();
    internal static readonly BattleClocks<BattleTweener> Tweeners = new();
    static BattleManager? battleManager;

    public static void Init()
    {
        ExitBattle();
        battleManager = BattleManager.Instance;
    }

    /// <summary>Calls back in battle time; null when no battle runs. A count below 1 repeats until the timer is destroyed.</summary>
    public static BattleTimer? AddTimer(int repeatCount, float repeatInterval, Action? callbackFunc, bool ignorePause = false, string debugKey = "")
    {
        if (callbackFunc == null || battleManager is not { inBattle: true }) return null;
        BattleTimer timer = Timers.Take(ignorePause);
        timer.Set(repeatCount, repeatInterval, callbackFunc, debugKey);
        return timer;
    }

    public static BattleTimer? AddLoopTimer(float repeatInterval, Action? callbackFunc, bool ignorePause = false, string debugKey = "") =>
        AddTimer(0, repeatInterval, callbackFunc, ignorePause, debugKey);

    public static BattleTimer? AddSingleTimer(float waitTime, Action? callbackFunc, bool ignorePause = false, string debugKey = "") =>
        AddTimer(1, waitTime, callbackFunc, ignorePause, debugKey);

    /// <summary>Leads a number from one value to another, and hands on the first one at once. Null when no battle runs.</summary>
    public static BattleTweener? StartTweener(
        float startValue, float endValue, float duration, Action<float>? updateFunc, Action? completeFunc = null, Ease ease = Ease.InOutQuad, bool ignorePause = false)
    {
        if ((updateFunc == null && completeFunc == null) || battleManager is not { inBattle: true }) return null;
        BattleTweener tweener = Tweeners.Take(ignorePause);
        tweener.Set(startValue, endValue, duration, updateFunc, completeFunc, ease);
        return tweener;
    }

    public static void Update(float deltaTime, bool isPause)
    {
        Timers.Update(deltaTime, isPause);
        Tweeners.Update(deltaTime, isPause);
    }

    public static void ExitBattle()
    {
        Timers.Clear();
        Tweeners.Clear();
    }
}
