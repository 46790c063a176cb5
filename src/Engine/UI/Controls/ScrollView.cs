using System.Numerics;
using Engine.Templates;
using Engine.UI.Events;
using Engine.UI.Layouts;

namespace Engine.UI.Controls;

/// <summary>Shows a part of a larger content that the player moves with a finger or the wheel. Rests while nothing moves.</summary>
public class ScrollView : Component, IBeginDrag, IDrag, IEndDrag, IWheel
{
    /// <summary>The speed below which content has stopped.</summary>
    const float Slowest = 5;

    /// <summary>The speed from which on a touch only stops the content, and is no click.</summary>
    const float SlowEnoughToClick = 100;

    /// <summary>The length of a way that is only the rounding of sums.</summary>
    protected const float Nothing = 0.01f;

    /// <summary>How quickly the content follows the wheel: the higher, the quicker.</summary>
    const float WheelPull = 18;

    /// <summary>How quickly the content springs back from beyond its end: the higher, the quicker.</summary>
    const float SpringPull = 20;

    /// <summary>The part of its speed that gliding content still has after a second.</summary>
    const float GlideLeft = 0.135f;

    Vector2 velocity, pendingWheel, grabbedAt, contentAtGrab, lastPosition;
    bool isDragged, isMoving;

    [Field] public bool Horizontal { get; set; }
    [Field] public bool Vertical { get; set; } = true;

    [Field] public ScrollEdges Edges { get; set; }

    /// <summary>The way for one turn of the wheel.</summary>
    [Field] public float WheelStep { get; set; } = 160;

    /// <summary>What is moved; when the template names none, the first object in the viewport.</summary>
    [Field] public UIRect? Content { get; set; }

    /// <summary>The rectangle through which the content is seen; the view's own when the template names none.</summary>
    [Field] public UIRect? Viewport { get; set; }

    /// <summary>Called when the content has moved.</summary>
    public Action? Scrolled { get; set; }

    public UIRect Rect => Owner.Rect ?? throw new InvalidOperationException($"{this} needs a rectangle.");

    /// <summary>Where the view stands in the content: 0 at the left, 1 at the right.</summary>
    public float HorizontalPosition { get => Normalized(0); set => MoveTo(0, value); }

    /// <summary>0 at the bottom, 1 at the top.</summary>
    public float VerticalPosition { get => Normalized(1); set => MoveTo(1, value); }

    /// <summary>Units in a second.</summary>
    public Vector2 Velocity
    {
        get => velocity;
        set
        {
            velocity = value;
            isMoving = true;
        }
    }

    protected UIRect View => Viewport ?? Rect;

    public void StopMoving() => velocity = pendingWheel = Vector2.Zero;

    /// <summary>A view with nothing to show in that direction leaves the drag to a view around it.</summary>
    public bool TakesDrag(Vector2 direction)
    {
        int axis = MathF.Abs(direction.X) > MathF.Abs(direction.Y) ? 0 : 1;
        return Moves(axis) && Hidden(axis) > 0;
    }

    /// <summary>A finger holds the content fast.</summary>
    public void OnTouch(PointerEvent e)
    {
        if (velocity.Length() > SlowEnoughToClick) e.CancelClick();
        StopMoving();
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (Content == null) return;
        StopMoving();
        isDragged = isMoving = true;
        grabbedAt = View.FromScreen(e.Position);
        contentAtGrab = lastPosition = Content.Owner.LocalPosition;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!isDragged || Content == null) return;
        Vector2 way = View.FromScreen(e.Position) - grabbedAt;
        Vector2 position = contentAtGrab + new Vector2(Horizontal ? way.X : 0, Vertical ? way.Y : 0);
        Content.Owner.LocalPosition = position;
        Vector2 back = new(WayBack(0), WayBack(1));
        if (Edges == ScrollEdges.Elastic) back -= new Vector2(Give(back.X, View.Width), Give(back.Y, View.Height));
        Content.Owner.LocalPosition = position + back;
        OnScrolled();
    }

    public void OnEndDrag(PointerEvent e) => isDragged = false;

    public void OnWheel(PointerEvent e)
    {
        int axis = Vertical ? 1 : 0;
        velocity = Vector2.Zero;
        pendingWheel[axis] += axis == 1 ? -e.Wheel * WheelStep : e.Wheel * WheelStep;
        isMoving = true;
    }

    protected override void OnCreated()
    {
        HitArea.Ensure(Owner);
        for (int i = 0; Content == null && i < View.Owner.Children.Count; i++) Content = View.Owner.Children[i].Rect;
    }

    protected override void OnEnabled()
    {
        View.Resized += OnResized;
        if (Content != null) Content.Resized += OnResized;
        // Either may have another size since it was last seen.
        isMoving = true;
    }

    protected override void OnDisabled()
    {
        View.Resized -= OnResized;
        if (Content != null) Content.Resized -= OnResized;
        isDragged = false;
        StopMoving();
    }

    protected override void OnLateFrame()
    {
        if (!isMoving || Content == null || Time.Delta <= 0) return;
        Vector2 position = Content.Owner.LocalPosition;
        if (isDragged)
        {
            // The speed of the finger, evened out over some frames.
            Vector2 speed = (position - lastPosition) / Time.Delta;
            velocity = Vector2.Lerp(velocity, speed, 1 - MathF.Exp(-25 * Time.Delta));
            lastPosition = position;
            return;
        }
        isMoving = false;
        Vector2 way = new(Horizontal ? Glide(0) : 0, Vertical ? Glide(1) : 0);
        if (way == Vector2.Zero) return;
        isMoving = true;
        Content.Owner.LocalPosition = position + way;
        OnScrolled();
    }

    /// <summary>View or content have another size: the content may have to move back.</summary>
    protected virtual void OnResized() => isMoving = true;

    protected virtual void OnScrolled() => Scrolled?.Invoke();

    /// <summary>Moves the content without the player noticing: what he holds stays under his finger.</summary>
    protected void Shift(Vector2 way)
    {
        Content!.Owner.LocalPosition += way;
        contentAtGrab += way;
        lastPosition += way;
    }

    /// <summary>How far the content must still move to come to rest; 0 when it may glide on or stay.</summary>
    protected virtual float WayToRest(int axis) => WayBack(axis);

    /// <summary>How far the content is beyond its end, or would be after moving: the way back.</summary>
    protected float WayBack(int axis, float way = 0)
    {
        if (Content == null || !Moves(axis)) return 0;
        (float viewLow, float viewHigh, float low, float high) = Edge(axis);
        low += way;
        high += way;
        bool fits = high - low <= viewHigh - viewLow;
        // Small content lies at the left or at the top.
        float back = axis == 0
            ? fits || low > viewLow ? viewLow - low : MathF.Max(0, viewHigh - high)
            : fits || high < viewHigh ? viewHigh - high : MathF.Min(0, viewLow - low);
        return MathF.Abs(back) < Nothing ? 0 : back;
    }

    bool Moves(int axis) => axis == 0 ? Horizontal : Vertical;

    /// <summary>The length of content that doesn't show.</summary>
    float Hidden(int axis)
    {
        if (Content == null) return 0;
        (float viewLow, float viewHigh, float low, float high) = Edge(axis);
        return high - low - (viewHigh - viewLow);
    }

    float Normalized(int axis)
    {
        // Content that shows as a whole begins at the left, and at the top.
        if (Hidden(axis) is var hidden && hidden <= 0) return axis;
        (float viewLow, _, float low, _) = Edge(axis);
        return (viewLow - low) / hidden;
    }

    void MoveTo(int axis, float part)
    {
        Layout.Now();
        if (Hidden(axis) is var hidden && hidden <= 0) return;
        (float viewLow, _, float low, _) = Edge(axis);
        Vector2 way = Vector2.Zero;
        way[axis] = viewLow - low - part * hidden;
        Shift(way);
        OnScrolled();
    }

    /// <summary>Where view and content begin and end, in the space of the view.</summary>
    (float ViewLow, float ViewHigh, float Low, float High) Edge(int axis)
    {
        Vector4 content = Content!.BoundsIn(View.Owner);
        return (View.Min[axis], View.Max[axis], content[axis], content[axis + 2]);
    }

    /// <summary>The way in this frame of content that nobody holds.</summary>
    float Glide(int axis)
    {
        float wheel = pendingWheel[axis] * (1 - MathF.Exp(-WheelPull * Time.Delta)), back = WayBack(axis);
        pendingWheel[axis] = MathF.Abs(pendingWheel[axis]) < 0.5f ? 0 : pendingWheel[axis] - wheel;
        // Elastic content springs back from beyond its end, and any may have a line to come to rest at.
        if (wheel == 0 && (back == 0 || Edges == ScrollEdges.Elastic) && WayToRest(axis) is var rest and not 0) return Spring(axis, rest);

        velocity[axis] = MathF.Abs(velocity[axis]) < Slowest ? 0 : velocity[axis] * MathF.Pow(GlideLeft, Time.Delta);
        float way = wheel + velocity[axis] * Time.Delta;
        // Only a throw carries it beyond its end, never the wheel.
        if (wheel == 0 && Edges == ScrollEdges.Elastic) return way;
        back = WayBack(axis, way);
        if (back != 0) velocity[axis] = pendingWheel[axis] = 0;
        return way + back;
    }

    /// <summary>A damped spring pulls the content to its rest without swinging.</summary>
    float Spring(int axis, float rest)
    {
        float speed = velocity[axis], pull = speed - SpringPull * rest, left = MathF.Exp(-SpringPull * Time.Delta);
        float toGo = (rest - pull * Time.Delta) * left;
        velocity[axis] = (speed - SpringPull * pull * Time.Delta) * left;
        if (MathF.Abs(toGo) > 0.5f || MathF.Abs(velocity[axis]) > Slowest) return rest - toGo;
        velocity[axis] = 0;
        return rest;
    }

    /// <summary>The part of a pull beyond the end to which the content gives way: ever less, and never more than the view.</summary>
    static float Give(float pull, float view) => pull == 0 ? 0 : MathF.CopySign((1 - 1 / (MathF.Abs(pull) * 0.55f / view + 1)) * view, pull);
}
