/*
 * Tells GuideMgr.Run what a step does, and so whether the tutorial goes on at once or waits.
 */
namespace GamePlay.Guide.Base;

public enum EGuideStepType
{
    HideAll, WaitPanelOpen, WaitPanelClose, WaitTime, AllowOperate, ClickTarget, MarkFinish, Talk, HideSkip, ShowSkip, ForceToHome, WaitMessage,
    TargetHint, RunAction, JoystickMove, TipsShow, TipsHide, WaitUnitsDead,
}
