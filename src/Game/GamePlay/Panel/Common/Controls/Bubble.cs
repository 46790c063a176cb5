using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>Places a bubble over the thing that it explains: inside the screen, with its arrow on the thing.</summary>
/// <param name="root">Follows the thing.</param>
/// <param name="popup">The bubble itself.</param>
/// <param name="arrow">Points down from it.</param>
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
        bool isBelow = popupOffsetY + popup.Height + place.Y + TOP_PADDING > UIRoot.Height / 2;
        root.Owner.LocalPosition = isBelow ? place - new Vector2(0, 2 * targetOffsetY) : place;
        arrow.LocalScale = isBelow ? originArrowScale * new Vector2(1, -1) : originArrowScale;
        popup.Pivot = new(0.5f, isBelow ? 1 : 0);
        popup.AnchoredPosition = new(shift, isBelow ? -popupOffsetY : popupOffsetY);
    }
}
