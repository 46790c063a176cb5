using System.Numerics;
using Engine.Drawing;
using Engine.UI.Layouts;

namespace Engine.UI.Events;

/// <summary>Finds what the player touches: the topmost graphic that takes touches, in the very order of drawing.</summary>
public static class HitTest
{
    /// <summary>The topmost graphic at a place of the screen, in logical pixels; null when a touch there meets nothing.</summary>
    public static Graphic? Find(Vector2 pixel)
    {
        if (pixel.X < 0 || pixel.Y < 0 || pixel.X > Screen.Width || pixel.Y > Screen.Height) return null;
        Layout.Now();
        ReadOnlySpan<DrawnItem> items = DrawOrder.Walk();
        Camera? done = null;
        foreach (Canvas canvas in Canvas.AtWork)
        {
            if (!canvas.Camera.Exists() || canvas.Camera == done) continue;
            done = canvas.Camera;
            Vector2 place = done.ScreenToWorld(pixel);
            for (int i = items.Length - 1; i >= 0; i--)
            {
                if (items[i].Renderer is not Graphic { Raycast: true } graphic) continue;
                Vector4 clip = items[i].Clip;
                if (place.X < clip.X || place.Y < clip.Y || place.X > clip.Z || place.Y > clip.W) continue;
                if (graphic.Holds(place) && Canvas.RootOf(graphic.Owner)?.Camera == done) return graphic;
            }
        }
        return null;
    }
}
