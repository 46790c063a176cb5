using Engine.Drawing;

namespace Engine.UI;

/// <summary>Nothing below this object shows, or takes touches, outside its rectangle.</summary>
public sealed class Mask : Component, IDrawScope
{
    public void Enter(ref DrawScope scope)
    {
        if (Owner.Rect is { } rect) scope.ClipTo(rect.WorldBounds);
    }
}
