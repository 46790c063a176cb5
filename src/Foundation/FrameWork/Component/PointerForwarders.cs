using Engine.UI.Events;

namespace FrameWork;

// Each passes one kind of pointer event on to whoever asked for it, drags with the pointer's place in logical pixels.

public sealed class UIPointerDown : Component, IPointerDown
{
    public Action? onPointerDown { get; private set; }
    public void SetPointerDown(Action? callback) => onPointerDown = callback;
    public void OnPointerDown(PointerEvent e) => onPointerDown?.Invoke();
}

public sealed class UIPointerUp : Component, IPointerUp
{
    public Action? onPointerUp { get; private set; }
    public void SetPointerUp(Action? callback) => onPointerUp = callback;
    public void OnPointerUp(PointerEvent e) => onPointerUp?.Invoke();
}

public sealed class UIPointerBeginDrag : Component, IBeginDrag
{
    public Action<Vector2>? onBeginDrag { get; private set; }
    public void SetBeginDrag(Action<Vector2>? callback) => onBeginDrag = callback;
    public void OnBeginDrag(PointerEvent e) => onBeginDrag?.Invoke(e.Position);
}

public sealed class UIPointerDrag : Component, IDrag
{
    public Action<Vector2>? onDrag { get; private set; }
    public void SetDrag(Action<Vector2>? callback) => onDrag = callback;
    public void OnDrag(PointerEvent e) => onDrag?.Invoke(e.Position);
}

public sealed class UIPointerEndDrag : Component, IEndDrag
{
    public Action<Vector2>? onEndDrag { get; private set; }
    public void SetEndDrag(Action<Vector2>? callback) => onEndDrag = callback;
    public void OnEndDrag(PointerEvent e) => onEndDrag?.Invoke(e.Position);
}
