using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>Shows nothing and takes touches: for large fingers around small buttons, and to block what lies below.</summary>
public sealed class HitArea : Graphic
{
    /// <summary>Makes sure that all of an object's rectangle takes touches, also where nothing shows.</summary>
    internal static void Ensure(SceneObject thing)
    {
        if (thing.Get<Graphic>() == null) thing.Add<HitArea>();
    }

    protected internal override void DrawShape(DrawList list, in Matrix3x2 toWorld, float alpha) { }
}
