/*
 * Shows a newly opened feature, then sends its icon to the matching lobby button. OnOpen looks up
 * the config and resets the state; the prefab's "animFinish" event starts a waiting timer. Either
 * that timer or a click starts the flight, and the end of the flight closes the panel.
 */
using ConfigData;
using Engine.Tweens;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Presents a feature that has just opened, and lets its icon fly to its button. Opened with the feature.</summary>
public sealed class UIFuncUnlock : UIPanelBase
{
    const float StayTime = 2, FadeTime = 0.5f, FlyTime = 1, ShrinkTime = 0.75f;

    [Child] UIImageItem imgIcon = null!;
    [Child] Text txtUnlock = null!;
    [Child("goRoot")] CanvasGroup canvasGroup = null!;
    [Child] MButton goRoot = null!;
    [Child("goRoot")] AnimEventRelease events = null!;
    FunctionUnlock.Data? config;
    Timer? timer;
    /// <summary>
    /// Together they limit clicks to the time between the end of the opening animation and the
    /// start of the flight.
    /// </summary>
    bool isAnimFinish, isFlying;

    public override string PrefabPath => "FuncUnlock/UIFuncUnlock";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        BindClick(goRoot, OnClickRoot);
        events.SetOnEvent("playSound", static () => AudioMgr.Instance.PlaySound("ui_fracture"), true);
        events.SetOnEvent("animFinish", OnAnimFinish, true);
    }

    public override void OnOpen(object[] args)
    {
        // The first argument must be the EFunction; further ones are ignored.
        if (args is not [EFunction feature, ..])
        {
            DLog.LogError("功能解锁弹窗缺少功能参数");
            CloseSelfPanel();
            return;
        }
        config = FunctionUnlock.Exist(feature) ? FunctionUnlock.Get(feature) : null;
        if (config == null)
        {
            DLog.LogError($"找不到功能解锁配置: {feature}");
            CloseSelfPanel();
            return;
        }
        imgIcon.SetImage(config.UnlockIcon, true);
        imgIcon.ItemObj!.LocalScale = new(config.UnlockScaleStart);
        Utils.SetLang(txtUnlock, "FeatureUnlocked", ExcelUtils.GetLang(config.Name!));
        // An earlier flight faded the root to 0 and left both flags set, so a reopened panel needs
        // them reset.
        canvasGroup.Alpha = 1;
        isAnimFinish = isFlying = false;
    }

    public override void OnClose()
    {
        StopTimer(timer);
        timer = null;
        config = null;
    }

    void OnAnimFinish()
    {
        isAnimFinish = true;
        timer = StartSingleTimer(StayTime, StartFly);
    }

    void OnClickRoot()
    {
        if (!isAnimFinish || isFlying) return;
        // Without this the timer would start a second flight while the first is under way.
        StopTimer(timer);
        StartFly();
    }

    void StartFly()
    {
        timer = null;
        // The panel may have closed, which clears config, before the flight begins.
        if (!isOpen || config == null) return;
        isFlying = true;
        Tween.Fade(canvasGroup, 0, FadeTime);
        // The bottom bar is asked first, then the main screen; the target is null if neither is
        // open or knows the place.
        SceneObject? target = UIMgr.GetOpenPanel<UIBottom>()?.GetFuncFlyTarget(config.UnlockFlyTo) ?? UIMgr.GetOpenPanel<UIMain>()?.GetFuncFlyTarget(config.UnlockFlyTo);
        if (target == null)
        {
            DLog.LogError($"{config.UnlockFlyTo}找不到飞到的目标点");
            CloseSelfPanel();
            return;
        }
        SceneObject icon = imgIcon.ItemObj!;
        Tween.Scale(icon, config.UnlockScaleFinish, ShrinkTime);
        // The move takes 1 second, longer than the shrinking (0.75) and the fade (0.5), so closing
        // on its completion lets both finish.
        Tween.Move(icon, target.Position, FlyTime).OnComplete(() =>
        {
            AudioMgr.Instance.PlaySound("ui_gem");
            CloseSelfPanel();
        });
    }
}
