using Engine.Input;
using Engine.Templates;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Events;

namespace FrameWork;

/// <summary>
/// The stick that steers the hero: a base that comes to the finger, a knob that follows it, and an arrow. Held keys move it the
/// same way.
/// </summary>
public sealed class Joystick : Component, IPointerDown, IPointerUp, IPointerClick, IBeginDrag, IDrag, IEndDrag
{
    const float FadeTime = 0.3f;

    public UIRect transArea = null!;
    public UIRect transBG = null!;
    public UIRect transThumb = null!;
    public UIRect transDir = null!;
    public Image imgDir = null!;
    public float padding = 10;
    public bool defaultShow = true;

    /// <summary>Where the base rests, measured from its anchor: the area may grow.</summary>
    [NotInTemplate] public Vector2 originPos;

    /// <summary>How far the knob can go, in canvas units.</summary>
    [NotInTemplate] public float radius;

    /// <summary>Logical pixels for a canvas unit.</summary>
    [NotInTemplate] public float scale;

    Vector2 startPoint;
    Vector2 moveDir;
    bool isDragging;
    bool isOnKeys;

    /// <summary>The finger that has the stick until it leaves. Another one may rest beside it.</summary>
    PointerEvent? finger;

    /// <summary>Every frame of a drag: its direction, with a length from 0 to 1.</summary>
    public Action<float, float>? onMove { get; set; }
    public Action? onEndMove { get; set; }

    /// <summary>A tap without a drag, with its place on the screen: the stick lies over what the player may have meant.</summary>
    public Action<Vector2>? onTap { get; set; }

    /// <summary>Whoever reaches for the stick while a screen still covers it runs as soon as that is gone.</summary>
    public bool TakesUncovered => true;

    public void SetDefaultShow(bool isShow)
    {
        defaultShow = isShow;
        transBG.Owner.SetActive(isShow);
        transBG.AnchoredPosition = originPos;
        transThumb.Owner.LocalPosition = Vector2.Zero;
    }

    /// <summary>Pushes the knob all the way in a direction, and reports it once.</summary>
    public void SetMoveDir(float x, float y)
    {
        moveDir = Vector2.Normalize(new(x, y)) * radius;
        transThumb.Owner.LocalPosition = moveDir;
        Report();
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (finger != null) return;
        finger = e;
        transBG.Owner.LocalPosition = transArea.Owner.ToLocal(UIRoot.Instance.uiCamera.ScreenToWorld(e.PressPosition));
        if (defaultShow) transBG.Owner.SetActive(true);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (e != finger) return;
        finger = null;
        if (defaultShow) transBG.Owner.SetActive(false);
        else transBG.AnchoredPosition = originPos;
    }

    public void OnPointerClick(PointerEvent e) => onTap?.Invoke(e.Position);

    /// <summary>The way to here counts: a quick pull may have no more than this one step.</summary>
    public void OnBeginDrag(PointerEvent e)
    {
        if (e != finger) return;
        startPoint = e.PressPosition;
        BeginMove();
    }

    /// <summary>A finger that held the stick while it was switched off must come anew.</summary>
    public void OnDrag(PointerEvent e)
    {
        if (isDragging && e == finger) Follow(e);
    }

    /// <summary>Keys that are still held go on steering.</summary>
    public void OnEndDrag(PointerEvent e)
    {
        if (e == finger && !isOnKeys) EndMove();
    }

    protected override void OnCreated()
    {
        originPos = transBG.AnchoredPosition;
        radius = transBG.Width / 2 - padding;
        transBG.Owner.SetActive(defaultShow);
        imgDir.Alpha = 0;
        scale = Screen.Width / UIRoot.Instance.transNormal.Width;
    }

    protected override void OnFrame()
    {
        FollowKeys();
        if (isDragging) Report();
    }

    protected override void OnDisabled()
    {
        isDragging = isOnKeys = false;
        // Nobody hears that finger leave any more, and the base would wait in its place.
        if (finger != null) OnPointerUp(finger);
        moveDir = Vector2.Zero;
        transThumb.Owner.LocalPosition = Vector2.Zero;
        Tween.Kill(imgDir);
        imgDir.Alpha = 0;
    }

    /// <summary>When they are let go, a finger that has the stick by then goes on steering.</summary>
    void FollowKeys()
    {
        Vector2 keys = new(Axis(Key.Left, Key.A, Key.Right, Key.D), Axis(Key.Down, Key.S, Key.Up, Key.W));
        if (keys != Vector2.Zero && (isOnKeys || !isDragging))
        {
            if (!isOnKeys) BeginMove();
            isOnKeys = true;
            Push(Vector2.Normalize(keys) * radius);
        }
        else if (isOnKeys)
        {
            isOnKeys = false;
            if (finger is { IsDragging: true }) Follow(finger);
            else EndMove();
        }
    }

    static int Axis(Key low, Key otherLow, Key high, Key otherHigh) =>
        (Device.IsHeld(high) || Device.IsHeld(otherHigh) ? 1 : 0) - (Device.IsHeld(low) || Device.IsHeld(otherLow) ? 1 : 0);

    void BeginMove()
    {
        Tween.Kill(imgDir);
        Tween.Fade(imgDir, 1, FadeTime);
        isDragging = true;
    }

    void Follow(PointerEvent e) => Push((e.Position - startPoint) / scale);

    void Push(Vector2 offset)
    {
        if (offset.Length() > radius) offset = Vector2.Normalize(offset) * radius;
        transThumb.Owner.LocalPosition = offset;
        moveDir = offset / radius;
    }

    void EndMove()
    {
        if (!isDragging) return;
        isDragging = false;
        moveDir = Vector2.Zero;
        transThumb.Owner.LocalPosition = Vector2.Zero;
        Tween.Kill(imgDir);
        Tween.Fade(imgDir, 0, FadeTime);
        onEndMove?.Invoke();
    }

    void Report()
    {
        // The arrow is drawn pointing up.
        transDir.Owner.LocalAngle = moveDir == Vector2.Zero ? 0 : MathF.Atan2(-moveDir.X, moveDir.Y) * 180 / MathF.PI;
        onMove?.Invoke(moveDir.X, moveDir.Y);
    }
}
