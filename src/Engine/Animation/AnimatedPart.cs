using System.Numerics;
using Engine.Drawing;

namespace Engine.Animation;

/// <summary>An object that an animator moves, and how it was before.</summary>
sealed class AnimatedPart
{
    readonly SceneObject thing;
    readonly Renderer? renderer;
    readonly Vector2 position, scale;
    readonly float angle;
    readonly Color color;
    readonly bool isOn;

    public AnimatedPart(SceneObject thing)
    {
        this.thing = thing;
        renderer = thing.Get<Renderer>();
        position = Position;
        scale = thing.LocalScale;
        angle = thing.LocalAngle;
        color = renderer?.Color ?? default;
        isOn = thing.IsOn;
    }

    /// <summary>All that any state changes of the object.</summary>
    public ClipTraits Traits { get; set; }

    Vector2 Position
    {
        get => thing.Rect?.AnchoredPosition ?? thing.LocalPosition;
        set
        {
            if (thing.Rect is { } rect) rect.AnchoredPosition = value;
            else thing.LocalPosition = value;
        }
    }

    /// <summary>Puts back what another state has changed and the next one leaves alone.</summary>
    public void Restore(ClipTraits traits)
    {
        if ((traits & ClipTraits.Position) != 0) Position = position;
        if ((traits & ClipTraits.Scale) != 0) thing.LocalScale = scale;
        if ((traits & ClipTraits.Angle) != 0) thing.LocalAngle = angle;
        if ((traits & ClipTraits.Alpha) != 0 && renderer != null) renderer.Color = renderer.Color.WithAlpha(color.A);
        if ((traits & ClipTraits.Color) != 0 && renderer != null) renderer.Color = color.WithAlpha(renderer.Color.A);
        if ((traits & ClipTraits.Active) != 0) thing.SetActive(isOn);
    }

    public void Show(ClipPart part, float time)
    {
        if (part.X != null) Position = position + new Vector2(part.X.At(time), part.Y!.At(time));
        if (part.ScaleX != null) thing.LocalScale = scale * new Vector2(part.ScaleX.At(time), part.ScaleY!.At(time));
        if (part.Angle != null) thing.LocalAngle = angle + part.Angle.At(time);
        if (renderer != null && part.Alpha != null) renderer.Color = renderer.Color.WithAlpha(color.A * part.Alpha.At(time));
        if (renderer != null && part.Red != null) renderer.Color = new(part.Red.At(time), part.Green!.At(time), part.Blue!.At(time), renderer.Color.A);
        for (int i = part.Active.Count - 1; i >= 0; i--)
        {
            if (part.Active[i].At > time) continue;
            thing.SetActive(part.Active[i].Active);
            break;
        }
    }
}
