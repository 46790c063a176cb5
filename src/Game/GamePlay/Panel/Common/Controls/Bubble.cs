using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>
/// Places a bubble beside the thing that it explains: inside the screen, with its arrow on the thing. It stands above or hangs below, as in its
/// template, and changes sides where there is no room.
/// </summary>
/// <param name="root">Follows the thing.</param>
/// <param name="popup">The bubble itself.</param>
/// <param name="arrow">Points from it to the thing.</param>
public sealed class Bubble(UIRect root, UIRect popup, SceneObject arrow)
{
    const float SIDE_PADDING = 20;
    const float TOP_PADDING = 50;

    readonly float popupOffsetY = popup.AnchoredPosition.Y;
    readonly Vector2 originArrowScale = arrow.LocalScale;

    /// <param name="pos">The thing's place in the world.</param>
    /// <param name="targetOffsetY">The distance from there to the arrow's tip.</param>
    public void Place(Vector2 pos, float targetOffsetY)
    {
        Layout.Now();
        root.Owner.Position = pos;
        Vector2 place = root.Owner.LocalPosition + new Vector2(0, targetOffsetY);
        float room = UIRoot.Width / 2 - SIDE_PADDING - popup.Width / 2;
        float shift = Math.Clamp(place.X, -room, MathF.Max(room, -room)) - place.X;
        int side = MathF.Sign(popupOffsetY);
        bool isTurned = side * (popupOffsetY + place.Y) + popup.Height + TOP_PADDING > UIRoot.Height / 2;
        root.Owner.LocalPosition = isTurned ? place - new Vector2(0, 2 * targetOffsetY) : place;
        arrow.LocalScale = isTurned ? originArrowScale * new Vector2(1, -1) : originArrowScale;
        popup.Pivot = new(0.5f, side > 0 == isTurned ? 1 : 0);
        popup.AnchoredPosition = new(shift, isTurned ? -popupOffsetY : popupOffsetY);
    }
}
