/*
 * Defines the kinds of tutorial step as plain data: each class fixes its GuideType and fills,
 * through its constructor if it has one, just the properties of GuideStep that it needs. The
 * others keep the defaults of the base: null, 0, false, an empty text or an empty list. Nothing
 * here waits, draws or runs a callback; a step only describes what is wanted. Its properties can
 * be set only while it is being built, and hasHappened alone is open to an object initializer at
 * the place of creation.
 */
namespace GamePlay.Guide.Base;

// The kinds of steps, in the order of their numbers.

/// <summary>The overlay shows nothing but tips.</summary>
public sealed class GuideStep_HideAll : GuideStep
{
    public override EGuideStepType GuideType => EGuideStepType.HideAll;
}

public sealed class GuideStep_WaitPanelOpen : GuideStep
{
    /// <summary>
    /// The parameter hides the property of the same name: without "this." it would be assigned to
    /// itself and the property would stay null.
    /// </summary>
    public GuideStep_WaitPanelOpen(Type panelType) => this.panelType = panelType;

    public override EGuideStepType GuideType => EGuideStepType.WaitPanelOpen;
}

public sealed class GuideStep_WaitPanelClose : GuideStep
{
    public GuideStep_WaitPanelClose(Type panelType) => this.panelType = panelType;

    public override EGuideStepType GuideType => EGuideStepType.WaitPanelClose;
}

public sealed class GuideStep_WaitTime : GuideStep
{
    /// <summary>
    /// A call with (1.5f, true) gives time 1.5 and isBanOperate true.
    /// </summary>
    public GuideStep_WaitTime(float waitTime, bool isBanOperate) => (time, this.isBanOperate) = (waitTime, isBanOperate);

    public override EGuideStepType GuideType => EGuideStepType.WaitTime;
}

/// <summary>The screen takes touches again.</summary>
public sealed class GuideStep_AllowOperate : GuideStep
{
    public override EGuideStepType GuideType => EGuideStepType.AllowOperate;
}

/// <summary>Waits until the player has pressed a button.</summary>
public sealed class GuideStep_ClickTarget : GuideStep
{
    /// <summary>
    /// The two tuples pair up by position. Three of the values are floats and two are strings, so
    /// swapping offsetY with alpha, or strTalk with anim, on one side still compiles and fills the
    /// wrong property.
    /// </summary>
    public GuideStep_ClickTarget(Type panelType, int targetParam, string strTalk, float offsetX, float offsetY, string anim, float alpha) =>
        (this.panelType, this.targetParam, this.strTalk, this.offsetX, this.offsetY, this.anim, this.alpha) = (panelType, targetParam, strTalk, offsetX, offsetY, anim, alpha);

    public override EGuideStepType GuideType => EGuideStepType.ClickTarget;
}

/// <summary>From here on the tutorial doesn't come again, whatever happens.</summary>
public sealed class GuideStep_MarkFinish : GuideStep
{
    public override EGuideStepType GuideType => EGuideStepType.MarkFinish;
}

/// <summary>Waits until the player has read something.</summary>
public sealed class GuideStep_Talk : GuideStep
{
    public GuideStep_Talk(string strTalk) => this.strTalk = strTalk;

    public override EGuideStepType GuideType => EGuideStepType.Talk;
}

public sealed class GuideStep_HideSkip : GuideStep
{
    public override EGuideStepType GuideType => EGuideStepType.HideSkip;
}

public sealed class GuideStep_ShowSkip : GuideStep
{
    public override EGuideStepType GuideType => EGuideStepType.ShowSkip;
}

public sealed class GuideStep_ForceToHome : GuideStep
{
    public override EGuideStepType GuideType => EGuideStepType.ForceToHome;
}

public sealed class GuideStep_WaitMessage : GuideStep
{
    /// <summary>
    /// The property checkFunc in GuideStep has this type, so a new signature here changes the base
    /// class too.
    /// </summary>
    public delegate bool CheckFunc(object[] args);

    public GuideStep_WaitMessage(int targetParam, CheckFunc checkFunc) => (this.targetParam, this.checkFunc) = (targetParam, checkFunc);

    public override EGuideStepType GuideType => EGuideStepType.WaitMessage;
}

/// <summary>Points at something that isn't pressed yet: the press only leads on.</summary>
public sealed class GuideStep_TargetHint : GuideStep
{
    /// <summary>
    /// Takes no anim and no alpha, unlike a click step, so they stay an empty text and 0.
    /// </summary>
    public GuideStep_TargetHint(Type panelType, int targetParam, string strTalk, float offsetX, float offsetY) =>
        (this.panelType, this.targetParam, this.strTalk, this.offsetX, this.offsetY) = (panelType, targetParam, strTalk, offsetX, offsetY);

    public override EGuideStepType GuideType => EGuideStepType.TargetHint;
}

public sealed class GuideStep_RunTask : GuideStep
{
    public GuideStep_RunTask(Action callback) => this.callback = callback;

    /// <summary>
    /// The enum member is RunAction although the class says RunTask; a search has to cover both
    /// names.
    /// </summary>
    public override EGuideStepType GuideType => EGuideStepType.RunAction;
}

/// <summary>Waits until the player has moved the stick.</summary>
public sealed class GuideStep_MoveJoystick : GuideStep
{
    public GuideStep_MoveJoystick(Type panelType, int targetParam, string strTalk, float offsetX, float offsetY) =>
        (this.panelType, this.targetParam, this.strTalk, this.offsetX, this.offsetY) = (panelType, targetParam, strTalk, offsetX, offsetY);

    public override EGuideStepType GuideType => EGuideStepType.JoystickMove;
}

public sealed class GuideStep_TipsShow : GuideStep
{
    /// <summary>
    /// Only the height is given: offsetX stays 0 and panelType null.
    /// </summary>
    public GuideStep_TipsShow(string strTalk, float offsetY) => (this.strTalk, this.offsetY) = (strTalk, offsetY);

    public override EGuideStepType GuideType => EGuideStepType.TipsShow;
}

public sealed class GuideStep_TipsHide : GuideStep
{
    public override EGuideStepType GuideType => EGuideStepType.TipsHide;
}

/// <summary>Waits until nobody of these waves is left.</summary>
public sealed class GuideStep_WaitUnitsDead : GuideStep
{
    /// <summary>
    /// Keeps the caller's list itself, not a copy: a later change to that list changes the step.
    /// </summary>
    public GuideStep_WaitUnitsDead(List<int> ids) => unitIds = ids;

    public override EGuideStepType GuideType => EGuideStepType.WaitUnitsDead;
}
