using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>A number on its way in battle time.</summary>
public sealed class BattleTweener : BattleClock
{
    float startValue, endValue, duration;
    Action<float>? updateFunc;
    Action? completeFunc;
    Ease ease;
    float runTime;

    internal override bool IsOver => isDestroy || runTime >= duration;

    public override void Destroy() => BattleTimerMgr.Tweeners.Remove(this);

    internal void Set(float from, float to, float seconds, Action<float>? onUpdate, Action? onComplete, Ease kind)
    {
        (startValue, endValue, duration) = (from, to, seconds);
        (updateFunc, completeFunc, ease) = (onUpdate, onComplete, kind);
        runTime = 0;
        isPause = isDestroy = false;
        updateFunc?.Invoke(from);
    }

    internal override void Advance(float deltaTime)
    {
        if (IsOver || isPause) return;
        runTime += deltaTime;
        try
        {
            updateFunc?.Invoke(startValue + Easing.Apply(ease, Math.Clamp(runTime / duration, 0, 1)) * (endValue - startValue));
            if (runTime >= duration) completeFunc?.Invoke();
        }
        catch (Exception exception) { DLog.LogError($"[BattleTweener] {exception}"); }
    }

    internal override void Stop()
    {
        isPause = false;
        isDestroy = true;
        runTime = duration = 0;
        updateFunc = null;
        completeFunc = null;
    }
}
