using System.Numerics;
using Engine.Drawing;
using Engine.UI.Layouts;

namespace Engine.UI.Events;

/// <summary>Finds what the player touches: the topmost graphic that takes touches, in the very order of drawing.</summary>
public static class HitTest
{
    /// <summary>The distance to the screen's corners up to which a thing counts as covering it.</summary>
    static readonly Vector2 Edge = Vector2.One;

    /// <summary>
    /// The topmost graphic at a place of the screen, in logical pixels; null when a touch there meets nothing. What covers the whole
    /// screen, and ends with it, also takes the touches beside it, where the window is larger.
    /// </summary>
    public static Graphic? Find(Vector2 pixel)
    {
        Layout.Now();
        ReadOnlySpan<DrawnItem> items = DrawOrder.Walk();
        Camera? done = null;
        foreach (Canvas canvas in Canvas.AtWork)
        {
            if (!canvas.Camera.Exists() || canvas.Camera == done) continue;
            done = canvas.Camera;
            Vector2 place = done.ScreenToWorld(pixel), from = done.ScreenToWorld(Edge), to = done.ScreenToWorld(Screen.Size - Edge);
            bool isBeside = !Area.Holds(done.View, place);
            for (int i = items.Length - 1; i >= 0; i--)
            {
                if (items[i].Renderer is not Graphic { Raycast: true } graphic) continue;
                Vector4 clip = items[i].Clip;
                bool isMet = Area.Holds(clip, place)
                    ? graphic.Holds(place)
                    : isBeside && Area.Holds(clip, from) && Area.Holds(clip, to) && graphic.Holds(from) && graphic.Holds(to);
                if (isMet && Canvas.RootOf(graphic.Owner)?.Camera == done) return graphic;
            }
        }
        return null;
    }
}
