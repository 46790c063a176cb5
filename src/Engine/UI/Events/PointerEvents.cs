using System.Numerics;
using Engine.Input;
using Engine.UI.Controls;
using Engine.UI.Layouts;

namespace Engine.UI.Events;

/// <summary>Turns what the player's hands do into calls on the components that they touch, before the frame callbacks.</summary>
public static class PointerEvents
{
    /// <summary>How long after a click a press may still be the second half of a double tap.</summary>
    public const float DoubleTapTime = 0.4f;

    /// <summary>The distance in pixels from which on two taps are no double tap.</summary>
    const float DoubleTapWidth = 50;

    /// <summary>The places at which a finger tries to touch a thing, as parts of its size: a window may hide the middle of what lies behind it.</summary>
    static readonly Vector2[] Places = [new(0.5f, 0.5f), new(0.05f, 0.05f), new(0.95f, 0.05f), new(0.05f, 0.95f), new(0.95f, 0.95f)];

    static readonly List<PointerEvent> Pointers = [];

    static double lastClickAt = double.NegativeInfinity;
    static Vector2 lastPlace;
    static SceneObject? lastClicked;
    static bool holdsRest;

    /// <summary>False while another screen is on its way: what the player taps until then was meant for the one that he still saw.</summary>
    public static bool TakesClicks { get; set; } = true;

    /// <summary>A press that begins now will click nothing, since the last click has changed the screen; whatever is dragged or held works on.</summary>
    public static bool HoldsClicks => holdsRest && IsDoubleTap;

    static bool IsDoubleTap => Time.Elapsed < lastClickAt + DoubleTapTime;

    /// <summary>The screen is another one now. If a click has just done it, the rest of a double tap was meant for what the player saw before.</summary>
    public static void HoldClicks() => holdsRest = true;

    /// <summary>Whether a finger or the mouse, and no key, had just clicked at a moment: what came then is no surprise.</summary>
    public static bool WasTouched(double moment) => float.IsFinite(lastPlace.X) && moment < lastClickAt + DoubleTapTime;

    /// <summary>Whether a finger could click a thing now: some place of it lies on the screen with nothing over it.</summary>
    public static bool Reaches(SceneObject thing)
    {
        if (Canvas.RootOf(thing)?.Camera is not { } camera || thing.Rect is not { } rect) return false;
        Layout.Now();
        return Array.Exists(Places, place =>
            Taker<IPointerClick>(HitTest.Find(camera.WorldToScreen(thing.FromLocal(rect.Min + (rect.Max - rect.Min) * place)))?.Owner) == thing);
    }

    internal static void Run()
    {
        InputField.Focused?.Read();
        foreach (PointerEvent pointer in Pointers)
        {
            bool isUncovered = pointer is { IsDown: true, IsDragging: false, Touched.IsActive: false };
            ForgetHidden(pointer);
            if (isUncovered) Uncover(pointer);
        }
        if (lastClicked is { IsActive: false }) lastClicked = null;
        foreach (PointerChange change in Device.PointerChanges) Follow(change);
        if (Device.Wheel != 0) Turn(Device.Wheel);
    }

    internal static void Reset()
    {
        Pointers.Clear();
        lastClickAt = double.NegativeInfinity;
        lastClicked = null;
        TakesClicks = true;
    }

    static void Follow(PointerChange change)
    {
        PointerEvent pointer = Find(change.Id);
        pointer.Delta = change.Position - pointer.Position;
        pointer.Position = change.Position;
        if (change.Action != PointerAction.Down && pointer.Delta != Vector2.Zero) Move(pointer);
        if (change.Action == PointerAction.Down) Press(pointer);
        else if (change.Action == PointerAction.Up) Release(pointer, true);
        else if (change.Action == PointerAction.Gone)
        {
            Release(pointer, false);
            Enter(pointer, null);
            Pointers.Remove(pointer);
        }
    }

    static void Press(PointerEvent pointer)
    {
        if (pointer.IsDown) Release(pointer, false);
        SceneObject? hit = pointer.Touched = Look(pointer);
        pointer.IsDown = true;
        pointer.PressPosition = pointer.Position;
        pointer.DragThreshold = PointerEvent.UsualDragThreshold;
        pointer.Clicked = Taker<IPointerClick>(hit);
        if (HoldsClicks || HasSlippedIn(pointer)) pointer.Clicked = null;
        pointer.Pressed = Taker<IPointerDown>(hit) ?? pointer.Clicked;
        for (SceneObject? thing = Taker<IDrag>(hit); thing != null; thing = Taker<IDrag>(thing.Parent)) Tell<IDrag>(thing, pointer, static (taker, e) => taker.OnTouch(e));
        Tell<IPointerDown>(pointer.Pressed, pointer, static (taker, e) => taker.OnPointerDown(e));
        InputField.LeaveUnlessTouched(hit);
    }

    /// <summary>The first half of a double tap has brought something else under the finger.</summary>
    static bool HasSlippedIn(PointerEvent pointer) =>
        IsDoubleTap && pointer.Clicked != lastClicked && Vector2.Distance(pointer.Position, lastPlace) < DoubleTapWidth;

    static void Move(PointerEvent pointer)
    {
        if (pointer.IsDown && !pointer.IsDragging && Vector2.Distance(pointer.Position, pointer.PressPosition) > pointer.DragThreshold) BeginDrag(pointer);
        if (pointer.IsDragging) Tell<IDrag>(pointer.Dragged, pointer, static (taker, e) => taker.OnDrag(e));
        else Look(pointer);
    }

    /// <summary>The touch is a drag now and no click any more. A button that lies on the dragged thing springs back.</summary>
    static void BeginDrag(PointerEvent pointer)
    {
        pointer.Dragged = DragTaker<IDrag>(pointer.Touched, pointer.Position - pointer.PressPosition);
        if (pointer.Dragged == null) return;
        pointer.IsDragging = true;
        pointer.Clicked = null;
        if (pointer.Pressed != pointer.Dragged) EndPress(pointer);
        Tell<IBeginDrag>(pointer.Dragged, pointer, static (taker, e) => taker.OnBeginDrag(e));
    }

    static void Release(PointerEvent pointer, bool mayClick)
    {
        if (!pointer.IsDown) return;
        SceneObject? hit = Look(pointer), clicked = pointer.Clicked;
        pointer.IsDown = false;
        if (pointer.IsDragging)
        {
            pointer.IsDragging = false;
            Tell<IEndDrag>(pointer.Dragged, pointer, static (taker, e) => taker.OnEndDrag(e));
        }
        EndPress(pointer);
        pointer.Dragged = pointer.Clicked = pointer.Touched = null;
        if (!mayClick || !TakesClicks || clicked == null || clicked != Taker<IPointerClick>(hit)) return;
        NoteClick(clicked, pointer.Position);
        Tell<IPointerClick>(clicked, pointer, static (taker, e) => taker.OnPointerClick(e));
    }

    internal static void NoteClick(SceneObject clicked, Vector2 place) => (lastClicked, lastPlace, lastClickAt, holdsRest) = (clicked, place, Time.Elapsed, false);

    static void EndPress(PointerEvent pointer)
    {
        SceneObject? pressed = pointer.Pressed;
        pointer.Pressed = null;
        Tell<IPointerUp>(pressed, pointer, static (taker, e) => taker.OnPointerUp(e));
    }

    static void Turn(float wheel)
    {
        if (Pointers.Count == 0) return;
        PointerEvent pointer = Pointers[0];
        pointer.Wheel = wheel;
        SceneObject? hit = Look(pointer);
        Tell<IWheel>(DragTaker<IWheel>(hit, new(0, wheel)) ?? DragTaker<IWheel>(hit, new(wheel, 0)), pointer, static (taker, e) => taker.OnWheel(e));
        pointer.Wheel = 0;
    }

    /// <summary>Finds what lies under the pointer now and tells who is concerned that it came or went.</summary>
    static SceneObject? Look(PointerEvent pointer)
    {
        pointer.Hit = HitTest.Find(pointer.Position)?.Owner;
        SceneObject? entered = pointer.Hit;
        while (entered != null && !Takes<IPointerEnter>(entered) && !Takes<IPointerExit>(entered)) entered = entered.Parent;
        Enter(pointer, entered);
        return pointer.Hit;
    }

    static void Enter(PointerEvent pointer, SceneObject? entered)
    {
        SceneObject? left = pointer.Entered;
        if (left == entered) return;
        pointer.Entered = entered;
        Tell<IPointerExit>(left, pointer, static (taker, e) => taker.OnPointerExit(e));
        Tell<IPointerEnter>(entered, pointer, static (taker, e) => taker.OnPointerEnter(e));
    }

    /// <summary>What is hidden under the finger has lost the touch, even if it shows again before the finger leaves.</summary>
    static void ForgetHidden(PointerEvent pointer)
    {
        if (pointer.Touched is { IsActive: false }) pointer.Touched = null;
        if (pointer.Pressed is { IsActive: false }) pointer.Pressed = null;
        if (pointer.Clicked is { IsActive: false }) pointer.Clicked = null;
        if (pointer.Dragged is { IsActive: false }) pointer.Dragged = null;
        if (pointer.Entered is { IsActive: false }) pointer.Entered = null;
        if (pointer.Hit is { IsActive: false }) pointer.Hit = null;
    }

    /// <summary>What the pointer held has gone, and what lay below may want to go on with it. It clicks nothing there.</summary>
    static void Uncover(PointerEvent pointer)
    {
        SceneObject? hit = HitTest.Find(pointer.PressPosition)?.Owner, taker = Taker<IDrag>(hit);
        if (taker == null || !taker.Components.Any(static component => component is IDrag { TakesUncovered: true })) return;
        pointer.Touched = hit;
        pointer.Pressed = taker;
        Tell<IPointerDown>(taker, pointer, static (taker, e) => taker.OnPointerDown(e));
        // The pointer may have gone far enough for a drag already, and stand still now.
        Move(pointer);
    }

    /// <summary>The object itself or the nearest one above with a component at work that takes such events.</summary>
    static SceneObject? Taker<T>(SceneObject? thing) where T : class
    {
        while (thing != null && !Takes<T>(thing)) thing = thing.Parent;
        return thing;
    }

    static bool Takes<T>(SceneObject thing) where T : class
    {
        for (int i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i] is T && thing.Components[i].IsAtWork) return true;
        return false;
    }

    /// <summary>The nearest object that takes a drag in this direction.</summary>
    static SceneObject? DragTaker<T>(SceneObject? thing, Vector2 direction) where T : class, IDrag
    {
        for (thing = Taker<T>(thing); thing != null; thing = Taker<T>(thing.Parent))
        {
            for (int i = 0; i < thing.Components.Count; i++)
                if (thing.Components[i] is T taker && thing.Components[i].IsAtWork && taker.TakesDrag(direction)) return thing;
        }
        return null;
    }

    static void Tell<T>(SceneObject? thing, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        if (thing is not { IsActive: true }) return;
        for (int i = 0; i < thing.Components.Count; i++)
        {
            Component component = thing.Components[i];
            if (component is not T taker || !component.IsAtWork) continue;
            try { call(taker, pointer); }
            catch (Exception exception) { Log.Exception(exception, component); }
        }
    }

    static PointerEvent Find(int id)
    {
        foreach (PointerEvent pointer in Pointers)
            if (pointer.Id == id) return pointer;
        PointerEvent made = new(id);
        Pointers.Add(made);
        return made;
    }
}
