using Engine.Drawing;
using Engine.Physics;
using GamePlay.Battle;

namespace GamePlay;

/// <summary>What lies in the view around the hero or in an area.</summary>
public static partial class Utils
{
    /// <summary>In the view; with the offset also as much to either side and half of it above.</summary>
    public static bool IsVisible(Vector2 pos, bool offset = false)
    {
        Vector2 place = CameraFollow2D.WorldToView(pos);
        return offset ? place is { X: >= -1 and <= 2, Y: >= 0 and <= 1.5f } : OnView(place);
    }

    public static bool IsBattleArea(Vector2 pos) => CameraFollow2D.WorldToView(pos) is { X: >= 0.01f and <= 0.99f, Y: >= 0.01f and <= 0.99f };

    /// <summary>Whether a camera sees the middle of a box or of one of its sides.</summary>
    public static bool InScreen(Camera? camera, Vector2 pos, float width, float height) => camera.Exists() && Sees(camera.View, pos, width, height);

    /// <summary>Whether the battle's camera would see a box, or one of its sides, were its middle as near to a point as the map lets it.</summary>
    public static bool InScreen(Vector2 screenCenter, Vector2 checkPos, float width, float height)
    {
        Vector2 center = CameraFollow2D.FixScreenCenterInBounds(screenCenter), half = new(CameraFollow2D.HalfWidth, CameraFollow2D.HalfHeight);
        return Sees(new(center - half, center.X + half.X, center.Y + half.Y), checkPos, width, height);
    }

    /// <summary>Whether the battle's camera, were it to look at one point, would see another.</summary>
    public static bool InScreen(Vector2 screenCenter, Vector2 checkPos)
    {
        Vector2 aside = Vector2.Abs(checkPos - CameraFollow2D.FixScreenCenterInBounds(screenCenter));
        return aside.X <= CameraFollow2D.HalfWidth && aside.Y <= CameraFollow2D.HalfHeight;
    }

    /// <summary>Whether a point lies in a rectangle of size <paramref name="pr"/> around <paramref name="pos"/>.</summary>
    public static bool InRange(Vector2 point, Vector2 pos, Vector2 pr) =>
        point.X >= pos.X - pr.X / 2 && point.X <= pos.X + pr.X / 2 && point.Y >= pos.Y - pr.Y / 2 && point.Y <= pos.Y + pr.Y / 2;

    /// <summary>All units of the battle that lie in such a rectangle and pass the filter.</summary>
    /// <param name="pos">The middle of the rectangle.</param>
    /// <param name="pr">Its size.</param>
    /// <param name="ignore">The filter: true for whom the list is to have.</param>
    public static List<UnitState> GetUnitStatesInRange(Vector2 pos, Vector2 pr, Func<UnitState, bool>? ignore = null)
    {
        List<UnitState> found = [];
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
            if ((ignore == null || ignore(unit)) && InRange(unit.GetPrefabPosition(), pos, pr)) found.Add(unit);
        return found;
    }

    /// <summary>Where an upright collider lies in the world.</summary>
    public static (Vector2 center, float halfWidth, float halfHeight) GetSizeInfo(Collider? collider)
    {
        Vector2 half;
        switch (collider)
        {
            case BoxCollider box: half = box.Size / 2; break;
            case CapsuleCollider capsule: half = capsule.Size / 2; break;
            case CircleCollider circle: half = new(circle.Radius); break;
            default:
                DLog.LogError($"Utils.GetSizeInfo 未处理的Collider2D {collider}");
                return default;
        }
        Vector2 scale = collider.Owner.WorldScale;
        half *= scale;
        return (collider.Owner.Position + scale * collider.Offset, half.X, half.Y);
    }

    static bool Sees(Vector4 view, Vector2 pos, float width, float height)
    {
        bool isAcross = IsBetween(pos.X, view.X, view.Z), isAlong = IsBetween(pos.Y, view.Y, view.W);
        return isAcross && (isAlong || IsBetween(pos.Y + height / 2, view.Y, view.W) || IsBetween(pos.Y - height / 2, view.Y, view.W))
            || isAlong && (IsBetween(pos.X + width / 2, view.X, view.Z) || IsBetween(pos.X - width / 2, view.X, view.Z));
    }

    static bool IsBetween(float value, float min, float max) => value >= min && value <= max;

    static bool OnView(Vector2 place) => place is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };
}
