using System.Numerics;

namespace Engine.UI.Events;

// Components with these interfaces hear of pointers. An event goes to every component of the touched object that takes it,
// or else to those of the nearest object above that has any; components that are switched off are passed over.

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

/// <summary>The press that the object took has ended: the pointer went up, or the touch became another object's drag.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

/// <summary>Down and up on the same object, without a drag between.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}

/// <summary>Makes its object one that can be dragged.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);

    /// <summary>A pointer went down on the object, or on something that lies on it.</summary>
    void OnTouch(PointerEvent e) { }

    /// <summary>False leaves a drag in this direction to an object further up.</summary>
    bool TakesDrag(Vector2 direction) => true;

    /// <summary>True also takes a pointer that went down on something which lay over the object, and is gone now.</summary>
    bool TakesUncovered => false;
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}

/// <summary>Makes its object one that the wheel moves too.</summary>
public interface IWheel : IDrag
{
    void OnWheel(PointerEvent e);
}
