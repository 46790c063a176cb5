using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Battle;

/// <summary>
/// The words of a sign on the map. They stay over what they speak of, but move aside until they can be read whole, between the controls at
/// the edges of the window. They show only while the thing is in sight.
/// </summary>
public sealed class SignWords : Component
{
    /// <summary>What the controls take from the window, in units.</summary>
    const float SideMargin = 2.3f, TopMargin = 4;

    public UIRect plate = null!;

    Vector2 offset;

    protected override void OnCreated() => offset = Owner.LocalPosition;

    protected override void OnLateFrame()
    {
        Vector2 sign = Owner.Parent!.Position, middle = BattleManager.Instance.cameraFollow.Owner.Position;
        Vector2 distance = Vector2.Abs(sign - middle);
        bool isInSight = distance.X < CameraFollow2D.HalfWidth && distance.Y < CameraFollow2D.HalfHeight;
        if (isInSight != plate.Owner.IsOn)
        {
            plate.Owner.SetActive(isInSight);
            Layout.Now();
        }
        if (!isInSight) return;
        float room = MathF.Max(CameraFollow2D.HalfWidth - SideMargin - plate.Width * Owner.WorldScale.X / 2, 0);
        Vector2 place = sign + offset;
        Owner.Position = new(Math.Clamp(place.X, middle.X - room, middle.X + room), MathF.Min(place.Y, middle.Y + CameraFollow2D.HalfHeight - TopMargin));
    }
}
