/*
 * Keeps how an object was when this was made, and moves it from there. Show works out each value
 * from those kept ones and the clip's time, not from what the last call left, so calls don't add
 * up. Restore writes back the kept values of the traits it is given. What the object lacks, such
 * as a renderer, is passed over.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.UI;

namespace Engine.Animation;

/// <summary>An object that an animator moves, and how it was before.</summary>
sealed class AnimatedPart
{
    readonly SceneObject thing;
    readonly Renderer? renderer;
    readonly IFade? fade;
    readonly IPicture? picture;
    readonly Sprite? sprite;
    readonly Vector2 position, scale;
    readonly float angle, alpha;
    readonly Color color;
    readonly bool isOn;

    public AnimatedPart(SceneObject thing)
    {
        this.thing = thing;
        renderer = thing.Get<Renderer>();
        // A CanvasGroup goes before another IFade on the object; with neither, alpha curves change
        // nothing.
        fade = thing.Get<CanvasGroup>() ?? thing.Get<IFade>();
        picture = thing.Get<IPicture>();
        // Reads through the property, so thing must be set before.
        position = Position;
        scale = thing.LocalScale;
        angle = thing.LocalAngle;
        color = renderer?.Color ?? default;
        alpha = fade?.Alpha ?? 1;
        sprite = picture?.Sprite;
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
        if ((traits & ClipTraits.Alpha) != 0 && fade != null) fade.Alpha = alpha;
        // Takes the alpha of this moment, not the kept one: alpha is a trait of its own, restored
        // above.
        if ((traits & ClipTraits.Color) != 0 && renderer != null) renderer.Color = color.WithAlpha(renderer.Alpha);
        if ((traits & ClipTraits.Picture) != 0 && picture != null) picture.Sprite = sprite;
        if ((traits & ClipTraits.Active) != 0) thing.SetActive(isOn);
    }

    /// <summary>
    /// X needs Y beside it, ScaleX needs ScaleY, and Red needs Green and Blue, or this throws. A
    /// kept alpha of 0.5 under a curve at 0.5 gives 0.25.
    /// </summary>
    public void Show(ClipPart part, float time)
    {
        if (part.X != null) Position = position + new Vector2(part.X.At(time), part.Y!.At(time));
        if (part.ScaleX != null) thing.LocalScale = scale * new Vector2(part.ScaleX.At(time), part.ScaleY!.At(time));
        if (part.Angle != null) thing.LocalAngle = angle + part.Angle.At(time);
        if (part.Alpha != null && fade != null) fade.Alpha = alpha * part.Alpha.At(time);
        if (part.Red != null && renderer != null) renderer.Color = new(part.Red.At(time), part.Green!.At(time), part.Blue!.At(time), renderer.Alpha);
        if (picture != null && Last(part.Pictures, time) is >= 0 and int shown) picture.Sprite = part.Pictures[shown].Value;
        if (Last(part.Active, time) is >= 0 and int on) thing.SetActive(part.Active[on].Value);
    }

    /// <summary>The last key that has come by then; -1 before the first one.</summary>
    static int Last<T>(IReadOnlyList<(float At, T Value)> keys, float time)
    {
        // Needs keys in rising order of time. With keys at 0, 0.5 and 1, a time of 0.7 gives 1,
        // and so does 0.5 itself; no keys give -1.
        int i = keys.Count - 1;
        while (i >= 0 && keys[i].At > time) i--;
        return i;
    }
}
