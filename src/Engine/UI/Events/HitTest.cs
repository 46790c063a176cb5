using System.Numerics;
using Engine.Drawing;
using Engine.UI.Layouts;

namespace Engine.UI.Events;

/// <summary>Finds what the player touches: the topmost graphic that takes touches, in the very order of drawing.</summary>
public static class HitTest
{
    /// <summary>So near to its corners a thing reaches that covers the screen.</summary>
    static readonly Vector2 Edge = Vector2.One;

    /// <summary>
    /// The topmost graphic at a place of the screen, in logical pixels; null when a touch there meets nothing. What covers the whole
    /// screen also takes the touches beside it, where the window is larger.
    /// </summary>
    public static Graphic? Find(Vector2 pixel)
    {
        bool isBeside = pixel.X < 0 || pixel.Y < 0 || pixel.X > Screen.Width || pixel.Y > Screen.Height;
        Layout.Now();
        ReadOnlySpan<DrawnItem> items = DrawOrder.Walk();
        Camera? done = null;
        foreach (Canvas canvas in Canvas.AtWork)
        {
            if (!canvas.Camera.Exists() || canvas.Camera == done) continue;
            done = canvas.Camera;
            Vector2 from = done.ScreenToWorld(isBeside ? Edge : pixel), to = isBeside ? done.ScreenToWorld(Screen.Size - Edge) : from;
            for (int i = items.Length - 1; i >= 0; i--)
            {
                if (items[i].Renderer is not Graphic { Raycast: true } graphic) continue;
                Vector4 clip = items[i].Clip;
                if (from.X < clip.X || from.Y < clip.Y || to.X > clip.Z || to.Y > clip.W) continue;
                if (graphic.Holds(from) && graphic.Holds(to) && Canvas.RootOf(graphic.Owner)?.Camera == done) return graphic;
            }
        }
        return null;
    }
}
