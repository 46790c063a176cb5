using System.Numerics;

namespace Engine.UI.Events;

/// <summary>
/// What a pointer is doing, as told to the components that it touches. Each pointer has one, used again and again: keep
/// values, not the event. Positions are logical pixels from the lower left.
/// </summary>
public sealed class PointerEvent(int id)
{
    /// <summary>The way, in pixels, after which a touch is a drag.</summary>
    public const float UsualDragThreshold = 10;

    /// <summary>0 is the mouse or the first finger.</summary>
    public int Id { get; } = id;

    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the pointer went down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Turns of the wheel; up is positive.</summary>
    public float Wheel { get; internal set; }

    /// <summary>How far this touch may go before it is a drag. Whoever takes the press may change it.</summary>
    public float DragThreshold { get; set; } = UsualDragThreshold;

    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>What lies on top under the pointer.</summary>
    public SceneObject? Hit { get; internal set; }

    /// <summary>The object that took the press; it will be told when the press ends.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The touch has another meaning: nothing will be clicked when it ends.</summary>
    public void CancelClick() => Clicked = null;

    /// <summary>What lay on top where the pointer went down.</summary>
    internal SceneObject? Touched { get; set; }

    /// <summary>The object that gets the click if the pointer goes up over it.</summary>
    internal SceneObject? Clicked { get; set; }

    /// <summary>The object that takes the drag.</summary>
    internal SceneObject? Dragged { get; set; }

    /// <summary>The object that has been told of the pointer's coming and not yet of its going.</summary>
    internal SceneObject? Entered { get; set; }
}
