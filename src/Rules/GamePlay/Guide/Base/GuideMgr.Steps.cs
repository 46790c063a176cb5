using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;
using Engine.UI.Layouts;
using GamePlay.Battle;

namespace GamePlay.Guide.Base;

// What the steps do, and what they wait for.
public sealed partial class GuideMgr
{
    /// <summary>Seconds between two looks of a waiting step whether the player has gone ahead of it.</summary>
    const float Glance = 0.25f;

    Queue<GuideStep> stepList = new();
    GuideStep? curStep;

    /// <summary>A tutorial begins: what it shows lies over everything until it ends.</summary>
    public static event Action? Began;

    /// <summary>A tutorial ends.</summary>
    public static event Action? Ended;

    /// <summary>A step has something to show, and where.</summary>
    public static event Action<GuideStep, UIRect?>? Shown;

    /// <summary>The player has done what he was shown. The next step decides what he may touch.</summary>
    public static event Action? Answered;

    /// <summary>Forgets what the current step waits for; null when it waits for nothing.</summary>
    Action? forgetWait;

    /// <summary>Goes on until a step has to wait, or to the end.</summary>
    public void NextStep()
    {
        StopWaiting();
        while (IsInGuide)
        {
            if (!stepList.TryDequeue(out curStep))
            {
                FinishCurGuide(false);
                return;
            }
            if (curStep.hasHappened?.Invoke() == true || Run(curStep)) continue;
            if (curStep?.hasHappened is { } hasHappened) WatchFor(hasHappened, NextStep);
            return;
        }
    }

    /// <summary>False when there is something to wait for.</summary>
    bool Run(GuideStep step)
    {
        switch (step.GuideType)
        {
            case EGuideStepType.HideAll or EGuideStepType.AllowOperate or EGuideStepType.HideSkip or EGuideStepType.ShowSkip or EGuideStepType.TipsShow or EGuideStepType.TipsHide:
                Shown?.Invoke(step, null);
                break;
            case EGuideStepType.MarkFinish: MarkFinish(CurGuideId, false); break;
            case EGuideStepType.RunAction: step.callback!(); break;
            case EGuideStepType.ForceToHome: break;

            case EGuideStepType.WaitPanelOpen:
                return UIManager.Instance.IsPanelOpen(step.panelType!) || WaitFor(MessageConst.PanelOpen, args => (Type)args[0] == step.panelType);
            case EGuideStepType.WaitPanelClose:
                return !UIManager.Instance.IsPanelOpen(step.panelType!) || WaitFor(MessageConst.PanelClose, args => (Type)args[0] == step.panelType);
            case EGuideStepType.WaitMessage:
                return WaitFor(step.targetParam, step.checkFunc!);
            case EGuideStepType.WaitUnitsDead:
                return WaitFor(MessageConst.BattleUnitDead, args => args[0] is CharState { IsMain: false } && AreDead(step.unitIds));
            case EGuideStepType.WaitTime:
                Shown?.Invoke(step, null);
                Timer? timer = TimerMgr.Instance.AddSingleTimer(step.time, NextStep);
                forgetWait = () => timer?.Destroy();
                return false;

            case EGuideStepType.Talk:
                Shown?.Invoke(step, null);
                return false;
            case EGuideStepType.TargetHint when FindTarget(step) is { } target:
                Shown?.Invoke(step, target);
                return false;
            case EGuideStepType.ClickTarget when FindTarget(step) is { } target && target.Owner.Get<Button>() is { } button:
                Shown?.Invoke(step, target);
                if (!IsInReach(target)) goto default;
                button.Watched += OnTargetClickTrigger;
                forgetWait = () => button.Watched -= OnTargetClickTrigger;
                WatchFor(() => !IsInReach(target), ClearCurGuide);
                return false;
            case EGuideStepType.JoystickMove when FindTarget(step)?.Owner.GetAbove<Joystick>() is { } joystick:
                joystick.onMove += OnJoystickMoveTrigger;
                forgetWait = () => joystick.onMove -= OnJoystickMoveTrigger;
                Shown?.Invoke(step, joystick.Owner.Rect);
                return false;
            default:
                // It comes again when somebody looks for a tutorial. Until then the player is free.
                DLog.LogWarning($"Guide[{CurGuideId}]: {step.panelType?.Name} has nothing to show for {step.GuideType} {step.targetParam}");
                ClearCurGuide();
                return false;
        }
        return true;
    }

    static UIRect? FindTarget(GuideStep step)
    {
        Layout.Now();
        return UIManager.Instance.GetOpenPanel(step.panelType!)?.GetGuideTarget(step.targetParam);
    }

    /// <summary>Another screen may lie over it, or come later: then nothing at all could be pressed.</summary>
    static bool IsInReach(UIRect button)
    {
        if (!button.Exists()) return false;
        Vector2 middle = UIRoot.Instance.uiCamera.WorldToScreen(button.Owner.FromLocal((button.Min + button.Max) / 2));
        return HitTest.Find(middle)?.Owner.GetAbove<Button>()?.Owner == button.Owner;
    }

    bool WaitFor(int messageId, GuideStep_WaitMessage.CheckFunc isAwaited)
    {
        MessageCenter.Register(messageId, OnMessage);
        forgetWait = () => MessageCenter.UnRegister(messageId, OnMessage);
        return false;

        void OnMessage(object[] args)
        {
            if (isAwaited(args)) NextStep();
        }
    }

    /// <summary>Doesn't wait for the step's own end when something else happens first.</summary>
    void WatchFor(Func<bool> hasHappened, Action then)
    {
        Timer? timer = TimerMgr.Instance.AddLoopTimer(Glance, () =>
        {
            if (hasHappened()) then();
        });
        forgetWait += () => timer?.Destroy();
    }

    static bool AreDead(List<int> waves)
    {
        foreach (int wave in waves)
        {
            if (!BattleManager.Instance.units.CheckUnitAliveByWaveId(wave)) continue;
            DLog.LogFormat("{0} is no dead.", wave);
            return false;
        }
        return true;
    }

    void OnTargetClickTrigger() => GoOnBlocked();
    void OnJoystickMoveTrigger(float x, float y) => GoOnBlocked();

    /// <summary>One press is enough.</summary>
    void GoOnBlocked()
    {
        Answered?.Invoke();
        NextStep();
    }

    void StopWaiting()
    {
        forgetWait?.Invoke();
        forgetWait = null;
    }
}
