using Engine.Animation;
using Engine.Input;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Battle;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>
/// Lies over everything while a tutorial runs: darkens all but one control, points at it, says what to do, or keeps the player from
/// touching anything. It shows one of these at a time; tips and the skip button stay beside them.
/// </summary>
public sealed class UIGuidePanel : UIPanelBase
{
    /// <summary>How far the hint is from the middle of the screen, on the side where the finger isn't.</summary>
    const float HintDistance = 300;

    /// <summary>How dark the screen gets around the stick.</summary>
    const float StickAlpha = 120;

    /// <summary>The lowest place to which tips give way.</summary>
    const float LowestTips = -600;

    /// <summary>The highest place to which tips give way, below the controls at the upper edge.</summary>
    const float HighestTips = 80;

    [Child] SceneObject goBanClick = null!, goFinger = null!, goLine = null!, goTips = null!;
    [Child] GuideTargetMask goTargetMask = null!;
    [Child] UIRect goTipsBG = null!;
    [Child("goHint")] UIRect transHint = null!;
    [Child("imgLine")] UIRect rectLine = null!;
    UIRect transFinger = null!;
    Animator animatorFinger = null!;
    [Child] Image imgFinger = null!;
    [Child] Text txtTalk = null!, txtHint = null!, txtTips = null!;
    [Child] MButton goTalk = null!, btnSkip = null!, btnTarget = null!;
    Tween seq;

    /// <summary>The tips as others in a fight see them.</summary>
    ScreenSign? tipsSign;

    /// <summary>The height at which the tips belong.</summary>
    float tipsY;

    (GuideStep Step, UIRect? Target) shown;

    /// <summary>The window's size in the last frame.</summary>
    Vector2 window;

    /// <summary>The window had another size in the frame before.</summary>
    bool isNewWindow;

    public override string PrefabPath => "Guide/UIGuidePanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Guide;
    public override int SortingOrder => 14400;
    public override bool NoPauseOther => true;

    static bool IsInBattle => BattleManager.Instance is { inBattle: true };

    /// <summary>The player can touch nothing, or just what the tutorial points at.</summary>
    public bool HoldsTouches => goBanClick.IsOn || goTargetMask.Owner.IsOn || goTalk.Owner.IsOn;

    public override void Awake()
    {
        transFinger = goFinger.Rect!;
        animatorFinger = goFinger.Get<Animator>()!;
        BindClick(btnSkip, OnClickSkip);
        BindClick(btnTarget, GuideMgr.Instance.NextStep);
        BindClick(goTalk, GuideMgr.Instance.NextStep);
    }

    public override void OnOpen(object[] args)
    {
        window = Screen.Window;
        HideAll();
        HideTips();
        SetSkipActive(false);
    }

    public override void OnClose() => HideAll();

    /// <summary>What is pointed at may stand at an edge of the window, and has followed that by the end of the frame.</summary>
    public override void Update(float elapseSeconds)
    {
        if (isNewWindow && goTargetMask.Owner.IsOn && shown.Target.Exists()) Show(shown.Step, shown.Target);
        isNewWindow = window != Screen.Window;
        window = Screen.Window;
        PlaceTips();
    }

    /// <summary>Enter does what a finger is asked to do.</summary>
    public override bool OnKey(Key key) =>
        base.OnKey(key) || key == Key.Enter && goTargetMask.Owner.IsOn && goTargetMask.Target?.Owner.Get<Button>()?.PressByKey() == true;

    /// <summary>Shows what a step wants to be seen.</summary>
    public void Show(GuideStep step, UIRect? target)
    {
        shown = (step, target);
        switch (step.GuideType)
        {
            case EGuideStepType.HideAll: HideAll(); break;
            case EGuideStepType.WaitTime: SetBanOperate(!step.isBanOperate); break;
            case EGuideStepType.AllowOperate: SetBanOperate(false); break;
            case EGuideStepType.ClickTarget: SetClickTarget(target!, step.strTalk, step.offsetX, step.offsetY, step.anim, step.alpha); break;
            case EGuideStepType.Talk: SetTalk(step.strTalk); break;
            case EGuideStepType.HideSkip: SetSkipActive(false); break;
            case EGuideStepType.ShowSkip: SetSkipActive(true); break;
            case EGuideStepType.TargetHint: SetHintTarget(target!, step.strTalk, step.offsetX, step.offsetY); break;
            case EGuideStepType.JoystickMove: SetDragJoystick(target!.Owner.Get<Joystick>()!, step.strTalk, step.offsetX, step.offsetY); break;
            case EGuideStepType.TipsShow: SetTips(step.strTalk, step.offsetY); break;
            case EGuideStepType.TipsHide: HideTips(); break;
        }
    }

    public void SetTopSibling() => PanelObj!.SetAsLastSibling();

    public void HideAll()
    {
        SceneObject[] parts = [goBanClick, goTargetMask.Owner, goFinger, goTalk.Owner, transHint.Owner, btnTarget.Owner, goLine];
        foreach (SceneObject part in parts) part.SetActive(false);
        seq.Kill();
    }

    /// <summary>Takes the screen away from the player, or gives it back.</summary>
    public void SetBanOperate(bool ban)
    {
        HideAll();
        goBanClick.SetActive(ban);
    }

    /// <summary>Only this control can be touched.</summary>
    public void SetClickTarget(UIRect target, string hint, float offsetX, float offsetY, string anim, float alpha)
    {
        HideAll();
        ShowMask(target, alpha);
        PointAt(target, new(offsetX, offsetY), anim);
        ShowHint(hint);
    }

    /// <summary>Shows a control. A touch on it leads on, but doesn't reach it.</summary>
    public void SetHintTarget(UIRect target, string hint, float offsetX, float offsetY)
    {
        SetClickTarget(target, hint, offsetX, offsetY, "click", 0);
        btnTarget.Owner.SetActive(true);
        btnTarget.Owner.Position = goFinger.Position;
        btnTarget.Owner.Rect!.Size = target.Size;
    }

    /// <summary>Shows again and again how the stick is dragged.</summary>
    public void SetDragJoystick(Joystick joystick, string hint, float dirX, float dirY)
    {
        HideAll();
        ShowMask(joystick.transBG, StickAlpha);
        PointAt(joystick.transBG, Vector2.Zero, "idle");
        Vector2 start = transFinger.AnchoredPosition, way = new(dirX, dirY);
        rectLine.Owner.Position = goFinger.Position;
        rectLine.Owner.LocalAngle = MathF.Atan2(-dirX, dirY) * 180 / MathF.PI;
        ShowHint(hint);
        seq = Tween.Sequence(transFinger)
            .Then(() =>
            {
                // A tap without a drag has hidden the stick.
                joystick.SetDefaultShow(true);
                imgFinger.Color = Color.White.WithAlpha(0.5f);
                transFinger.AnchoredPosition = start;
                rectLine.Height = 0;
                goFinger.SetActive(true);
                goLine.SetActive(true);
            })
            .Then(Tween.MoveAnchored(transFinger, start + way, 1.5f).Ease(Ease.InQuad))
            .With(Tween.Resize(rectLine, new(rectLine.Width, way.Length()), 1.5f).Ease(Ease.InQuad))
            .With(Tween.Fade(imgFinger, 1, 0.5f))
            .Then(Tween.Wait(transFinger, 0.3f))
            .Then(() =>
            {
                goFinger.SetActive(false);
                goLine.SetActive(false);
            })
            .Then(Tween.Wait(transFinger, 0.5f))
            .Repeat();
    }

    public void SetTalk(string talk)
    {
        HideAll();
        goTalk.Owner.SetActive(true);
        Utils.SetLang(txtTalk, talk);
    }

    /// <summary>Says something that stays until <see cref="HideTips"/>.</summary>
    public void SetTips(string tips, float offsetY)
    {
        HideAll();
        goTips.SetActive(true);
        tipsY = offsetY;
        goTipsBG.AnchoredPosition = new(0, offsetY);
        Utils.SetLang(txtTips, tips);
        tipsSign ??= new(ESign.Radio, goTipsBG);
        if (IsInBattle) tipsSign.Add();
        PlaceTips();
    }

    public void HideTips() => goTips.SetActive(false);

    public void SetSkipActive(bool isOn) => btnSkip.Owner.SetActive(isOn);

    /// <summary>Moves the tips out of the hero's way, who stands higher on the screen where the map ends.</summary>
    void PlaceTips()
    {
        if (!goTips.IsOn || !IsInBattle) return;
        Vector2 home = new(0, tipsY);
        goTipsBG.AnchoredPosition = tipsSign!.Move(goTips, home, home with { Y = LowestTips }, home with { Y = HighestTips });
    }

    void ShowMask(UIRect target, float alpha)
    {
        goTargetMask.Owner.SetActive(true);
        goTargetMask.SetTarget(target, alpha);
    }

    void PointAt(UIRect target, Vector2 offset, string anim)
    {
        goFinger.SetActive(true);
        goFinger.Position = target.Owner.Position;
        transFinger.AnchoredPosition += (target.Min + target.Max) / 2 + offset;
        animatorFinger.Play(anim);
    }

    void ShowHint(string hint)
    {
        if (hint == "") return;
        transHint.Owner.SetActive(true);
        transHint.AnchoredPosition = new(0, transFinger.AnchoredPosition.Y > 0 ? -HintDistance : HintDistance);
        Utils.SetLang(txtHint, hint);
    }

    void OnClickSkip()
    {
        SetSkipActive(false);
        GuideMgr.Instance.FinishCurGuide(true);
    }
}
