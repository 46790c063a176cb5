using System.Numerics;
using Engine.Drawing;
using Engine.UI.Events;

namespace Engine.UI;

/// <summary>Shows nothing and takes touches: for large fingers around small buttons, and to block what lies below.</summary>
public sealed class HitArea : Graphic, IPointerClick
{
    /// <summary>Makes sure that all of an object's rectangle takes touches, also where nothing shows.</summary>
    internal static void Ensure(SceneObject thing)
    {
        if (thing.Get<Graphic>() == null) thing.Add<HitArea>();
    }

    /// <summary>Nothing: a window keeps the touch from the screen that it stands on, and that a touch beside it closes.</summary>
    public void OnPointerClick(PointerEvent e) { }

    protected internal override void DrawShape(DrawList list, in Matrix3x2 toWorld, float alpha) { }
}
