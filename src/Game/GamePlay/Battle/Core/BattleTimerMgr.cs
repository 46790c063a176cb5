using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>Callbacks and tweens in battle time: at the battle's speed, held by its pause, gone with its end.</summary>
public static class BattleTimerMgr
{
    public static void Init() => throw new NotImplementedException();

    /// <summary>Null when no battle runs. A count below 1 repeats until the timer is destroyed.</summary>
    public static BattleTimer? AddTimer(int repeatCount, float repeatInterval, Action? callbackFunc, bool ignorePause = false, string debugKey = "") => throw new NotImplementedException();
    public static BattleTimer? AddLoopTimer(float repeatInterval, Action? callbackFunc, bool ignorePause = false, string debugKey = "") => throw new NotImplementedException();
    public static BattleTimer? AddSingleTimer(float waitTime, Action? callbackFunc, bool ignorePause = false, string debugKey = "") => throw new NotImplementedException();

    /// <summary>Hands on the start value at once. Null when no battle runs.</summary>
    public static BattleTweener? StartTweener(float startValue, float endValue, float duration, Action<float>? updateFunc, Action? completeFunc = null, Ease ease = Ease.InOutQuad, bool ignorePause = false) =>
        throw new NotImplementedException();

    public static void Update(float deltaTime, bool isPause) => throw new NotImplementedException();
    public static void ExitBattle() => throw new NotImplementedException();
}
