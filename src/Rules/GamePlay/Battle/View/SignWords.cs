using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Battle;

/// <summary>
/// The words of a sign on the map. They stay over what they speak of, but move aside until they can be read whole, between the controls at
/// the edges of the window, and on the wall of their own room. They show only while the thing is in the view around the hero; a warning,
/// until it has been read.
/// </summary>
public sealed class SignWords : Component, ISign
{
    /// <summary>The units that the controls take at each side of the window.</summary>
    const float SideMargin = 2.3f;

    /// <summary>The units that the controls take at the window's upper edge.</summary>
    const float TopMargin = 4;

    /// <summary>The height over the ceiling that the words may take. Above it they would lie on the feet of those upstairs.</summary>
    const float OverCeiling = 0.4f;

    /// <summary>The distance beyond the reach at which the words go again: the hero may step to and fro there.</summary>
    const float Hold = 1;

    /// <summary>The height of a storey.</summary>
    const float Storey = 6;

    public UIRect plate = null!;

    /// <summary>Seconds that it takes to read a warning. Without a time the words stay as long as their thing.</summary>
    public float readSeconds;

    /// <summary>The distance within which the hero reads a warning.</summary>
    public float reach;

    Vector2 offset;
    float seenSeconds;

    /// <summary>The heights between which the words' room lies. Without a room, or under the open sky, there are none.</summary>
    float floor = float.MinValue, ceiling = float.MaxValue;

    public ESign Kind => ESign.Hint;
    public SceneObject Picture => plate.Owner;
    public Vector4 Bounds => plate.Owner.IsActive ? plate.WorldBounds : default;

    protected override void OnCreated() => offset = Owner.LocalPosition;

    protected override void OnStarted()
    {
        BattleManager.Instance.data.signs.Add(this);
        if (MapObj.GetRoom(Owner.Position) is not { IsTerrace: false } room) return;
        (Vector2 middle, _, float halfHeight) = Utils.GetSizeInfo(room.mCollider);
        (floor, ceiling) = (middle.Y - halfHeight, middle.Y + halfHeight + OverCeiling);
    }

    protected override void OnLateFrame()
    {
        Vector2 sign = Owner.Parent!.Position, middle = CameraFollow2D.ViewCenter;
        float hold = plate.Owner.IsOn ? Hold : 0;
        Vector2 distance = Vector2.Abs(sign - middle) - new Vector2(hold);
        bool isInView = distance.X < CameraFollow2D.HalfWidth && distance.Y < CameraFollow2D.HalfHeight;
        // The words would hang below the feet of a hero upstairs.
        bool isHeroAbove = BattleManager.Instance.units?.GetPlayerChar()?.GetPosition().Y > sign.Y + hold;
        bool isInSight = isInView && !isHeroAbove && (readSeconds <= 0 || IsUnread(sign, hold));
        if (isInSight != plate.Owner.IsOn)
        {
            plate.Owner.SetActive(isInSight);
            Layout.Now();
        }
        if (!isInSight) return;
        Vector2 size = plate.Size * Owner.WorldScale;
        float side = MathF.Max(CameraFollow2D.PictureHalfWidth - SideMargin - size.X / 2, 0), picture = BattleManager.Instance.cameraFollow.Owner.Position.X;
        float top = MathF.Min(middle.Y + CameraFollow2D.HalfHeight - TopMargin, ceiling - size.Y / 2);
        Vector4 reach = new(picture - side, MathF.Min(floor + size.Y / 2, top), picture + side, top);
        Owner.Position = BattleManager.Instance.data.signs.Move(this, Owner.Position, sign + offset, size, reach);
    }

    /// <summary>Whether the hero has yet to read the words. It counts only while he is there and can read.</summary>
    bool IsUnread(Vector2 sign, float hold)
    {
        if (seenSeconds >= readSeconds) return false;
        if (BattleManager.Instance.units.GetPlayerChar() is not { } hero) return false;
        Vector2 distance = Vector2.Abs(hero.GetPosition() - sign);
        if (distance.X > reach + hold || distance.Y > Storey) return false;
        if (!BattleManager.Instance.IsPause) seenSeconds += Time.Delta;
        return true;
    }
}
