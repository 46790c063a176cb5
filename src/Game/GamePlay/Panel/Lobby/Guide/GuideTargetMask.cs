using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Darkens everything but one control, and lets touches through to that one alone.</summary>
public sealed class GuideTargetMask : Graphic
{
    /// <summary>The control that is left free.</summary>
    public UIRect? Target { get; private set; }

    /// <summary>The hole's lower left corner, in the mask's own space.</summary>
    Vector2 targetMin;

    /// <summary>The hole's upper right corner; the lower left one without a target.</summary>
    Vector2 targetMax;

    /// <summary>Stands around the hole.</summary>
    public SceneObject? frame;

    /// <param name="target">The control as it lies now; null covers everything.</param>
    /// <param name="alpha">From 0, which only keeps touches away, to 255.</param>
    public void SetTarget(UIRect? target, float alpha)
    {
        Target = target;
        Color = new(0, 0, 0, alpha / 255);
        Vector4 hole = target?.BoundsIn(Owner) ?? default;
        (targetMin, targetMax) = (new(hole.X, hole.Y), new(hole.Z, hole.W));
        if (frame is not { Rect: { } rect }) return;
        frame.SetActive(target != null);
        frame.LocalPosition = (targetMin + targetMax) / 2;
        rect.Size = targetMax - targetMin;
    }

    protected override void DrawShape(DrawList list, in Matrix3x2 toWorld, float alpha)
    {
        Vector2 min = Rect.Min, max = Rect.Max;
        uint color = Tint(alpha);
        if (targetMin == targetMax)
        {
            list.Stretch(Sprite.White, toWorld, min, max, color);
            return;
        }
        list.Stretch(Sprite.White, toWorld, new(min.X, targetMax.Y), max, color);
        list.Stretch(Sprite.White, toWorld, min, new(max.X, targetMin.Y), color);
        list.Stretch(Sprite.White, toWorld, new(min.X, targetMin.Y), new(targetMin.X, targetMax.Y), color);
        list.Stretch(Sprite.White, toWorld, new(targetMax.X, targetMin.Y), new(max.X, targetMax.Y), color);
    }

    /// <summary>The control may have moved since: touches follow it.</summary>
    protected override bool Holds(Vector2 place) => base.Holds(place) && !(Target.Exists() && Target.Holds(Target.Owner.ToLocal(place)));
}
