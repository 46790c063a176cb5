using System.Numerics;
using Engine.Text;
using Engine.UI;
using Engine.UI.Layouts;

namespace Engine.Drawing;

/// <summary>
/// What a part of a user interface looked like at one moment; by now it may have changed or gone. The picture moves, scales and fades
/// with its own object, and no touch ever meets it.
/// </summary>
public sealed class Snapshot : Renderer
{
    /// <summary>The lists of pictures that are gone: each takes much room, and serves the next one.</summary>
    static readonly Stack<DrawList> Spare = [];

    readonly DrawList picture = Spare.TryPop(out DrawList? used) ? used : new();
    Matrix3x2 fromWorld;
    int atlasVersion;

    /// <summary>Takes the picture of what is visible now.</summary>
    /// <param name="thing">What it shows, with all below it.</param>
    /// <param name="without">A part of that thing which it leaves out.</param>
    public void Take(SceneObject thing, SceneObject? without = null)
    {
        picture.Clear();
        atlasVersion = GlyphAtlas.Version;
        if (Canvas.RootOf(thing)?.Camera is not { } camera || !Matrix3x2.Invert(Owner.ToWorld, out fromWorld)) return;
        Layout.Now();
        List<DrawnItem> shown = [];
        foreach (DrawnItem item in DrawOrder.Walk())
            if (Holds(thing, item.Renderer) && !Holds(without, item.Renderer)) shown.Add(item);
        camera.Draw(picture, [.. shown]);
    }

    protected internal override void Draw(DrawList list, float alpha)
    {
        // Once the letters have other places in the atlas, these would show something else.
        if (atlasVersion == GlyphAtlas.Version) list.Add(picture, fromWorld * Owner.ToWorld, alpha);
    }

    protected override void OnDestroyed()
    {
        picture.Clear();
        Spare.Push(picture);
    }

    /// <summary>Whether a renderer belongs to a thing. A picture that a camera draws doesn't: it is gone when the camera stops.</summary>
    static bool Holds(SceneObject? whole, Renderer part) =>
        whole != null && (part.Owner == whole || part.Owner.IsBelow(whole)) && part is not RawImage { Texture.IsTarget: true };
}
