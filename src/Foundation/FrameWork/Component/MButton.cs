using Engine.Templates;
using Engine.Tweens;
using Engine.UI.Controls;
using Engine.UI.Events;

namespace FrameWork;

/// <summary>The game's button: its first child shrinks under the finger, it can sound, turn grey, and be held.</summary>
public sealed class MButton : Button, IPointerEnter, IPointerExit
{
    const float SCALE_TIME = 0.2f;

    public bool clickSound;
    public string soundName = "ui_click";
    public bool allowLongPress;
    public bool longPressLoop;
    public float longPressTime = 0.4f;
    public bool allowScale = true;
    public Vector2 touchScale = new(0.9f, 0.9f);
    public SceneObject? childRoot;

    [NotInTemplate] public bool isDown;
    [NotInTemplate] public bool isEnter;

    UIGray? uiGray;
    Vector2 originalScale = Vector2.One;

    /// <summary>This press was held for the long-press time.</summary>
    bool isTouched;

    /// <summary>The time of a hold is being counted.</summary>
    bool isTouching;
    float keepTime;

    /// <summary>Held for the long-press time.</summary>
    public Action? onLongPress { get; set; }

    /// <summary>The hold that every press begins has ended.</summary>
    public Action? onTouchEnd { get; set; }

    /// <summary>How long the button has been held, and how long it must be, in each frame of a hold.</summary>
    public Action<float, float>? onKeepTimeChanged { get; set; }

    /// <summary>Can be pressed, or is grey.</summary>
    public void Allow(bool isAllowed)
    {
        Interactable = isAllowed;
        UpdateGray(!isAllowed);
    }

    public void UpdateGray(bool isGray) => (uiGray ??= Owner.GetOrAdd<UIGray>()).UpdateStatus(isGray);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (Interactable)
        {
            keepTime = 0;
            isTouching = true;
        }
        isDown = true;
        isTouched = false;
        Shrink(true);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        if (Interactable) ResetLongPress();
        Shrink(false);
        isDown = false;
    }

    /// <summary>A press that was held long enough has done its work already.</summary>
    public override void OnPointerClick(PointerEvent e)
    {
        if (!isTouched) Tap();
    }

    public void OnPointerEnter(PointerEvent e)
    {
        if (!Interactable) return;
        isEnter = true;
        if (isDown) Shrink(true);
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (!Interactable) return;
        isEnter = false;
        Shrink(false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (allowScale && childRoot == null && Owner.Children.Count > 0) childRoot = Owner.Children[0];
        if (childRoot != null) originalScale = childRoot.LocalScale;
    }

    protected override void OnFrame()
    {
        if (!allowLongPress || !isTouching) return;
        if (!Interactable)
        {
            ResetLongPress();
            return;
        }
        keepTime += Time.Delta;
        onKeepTimeChanged?.Invoke(keepTime, longPressTime);
        if (keepTime < longPressTime) return;
        isTouched = true;
        onLongPress?.Invoke();
        if (longPressLoop) keepTime -= longPressTime;
        else ResetLongPress();
    }

    protected override void Tap()
    {
        if (clickSound && Interactable) AudioMgr.Instance.PlaySound(soundName);
        base.Tap();
    }

    /// <summary>Hidden under the finger, it never hears that the finger leaves.</summary>
    protected override void OnDisabled()
    {
        ResetLongPress();
        if (isDown && allowScale && childRoot.Exists())
        {
            Tween.Kill(childRoot);
            childRoot.LocalScale = originalScale;
        }
        isDown = isEnter = false;
    }

    void ResetLongPress()
    {
        if (isTouching) onTouchEnd?.Invoke();
        isTouching = false;
        keepTime = 0;
    }

    void Shrink(bool on)
    {
        if (!allowScale || childRoot == null) return;
        Tween.Kill(childRoot);
        Tween.Scale(childRoot, on ? touchScale * originalScale : originalScale, SCALE_TIME);
    }
}
