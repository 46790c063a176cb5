using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Battle;

/// <summary>
/// The words of a sign on the map. They stay over what they speak of, but move aside until they can be read whole, between the controls at
/// the edges of the window. They show only while the thing is in sight; a warning, until it has been read.
/// </summary>
public sealed class SignWords : Component
{
    /// <summary>What the controls take from the window, in units.</summary>
    const float SideMargin = 2.3f, TopMargin = 4;

    /// <summary>A storey is so high.</summary>
    const float Storey = 6;

    public UIRect plate = null!;

    /// <summary>So long it takes to read a warning. Without a time the words stay as long as their thing.</summary>
    public float readSeconds;

    /// <summary>So near the hero must be to read it.</summary>
    public float reach;

    Vector2 offset;
    float seenSeconds;

    protected override void OnCreated() => offset = Owner.LocalPosition;

    protected override void OnLateFrame()
    {
        Vector2 sign = Owner.Parent!.Position, middle = BattleManager.Instance.cameraFollow.Owner.Position;
        Vector2 distance = Vector2.Abs(sign - middle);
        // From upstairs they would hang below his feet.
        bool isInSight = distance.X < CameraFollow2D.HalfWidth && distance.Y < CameraFollow2D.HalfHeight
            && !(BattleManager.Instance.units.GetPlayerChar()?.GetPosition().Y > sign.Y) && (readSeconds <= 0 || IsUnread(sign));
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

    /// <summary>It counts only while he is there and can read.</summary>
    bool IsUnread(Vector2 sign)
    {
        if (seenSeconds >= readSeconds) return false;
        if (BattleManager.Instance.units.GetPlayerChar() is not { } hero) return false;
        Vector2 distance = Vector2.Abs(hero.GetPosition() - sign);
        if (distance.X > reach || distance.Y > Storey) return false;
        if (!BattleManager.Instance.IsPause) seenSeconds += Time.Delta;
        return true;
    }
}
