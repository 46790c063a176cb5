using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>An arrow on the rim of a rectangle, on the way from the hero to something out of sight.</summary>
public abstract class UIBattleArrowBaseItem : UIItemBase
{
    /// <summary>So high above a floor there are no faces, only lamps.</summary>
    const float AboveHeads = 5.5f;

    [Child("goArrow")] protected UIRect transArrow = null!;
    [Child("goInfo")] protected UIRect transInfo = null!;
    protected Camera sceneCamera = null!;

    /// <summary>What it points at.</summary>
    protected SceneObject? transTarget;

    /// <summary>The rectangle on whose rim it stands, and what is moved there.</summary>
    protected UIRect transBound = null!, transRoot = null!;

    SceneObject transPlayer = null!;

    public virtual void Init()
    {
        BattleManager battle = BattleManager.Instance;
        sceneCamera = battle.sceneCamera;
        transPlayer = battle.units.GetPlayerChar()!.GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY)!;
    }

    public override void Update(float dt) => UpdateShow();

    protected bool IsTargetInScreen => sceneCamera.Sees(transTarget!.Position);

    /// <summary>The hero's middle in the space of the rectangle.</summary>
    protected Vector2 HeroPlace => InBound(transPlayer.Position);

    /// <param name="clearsFaces">It stays there: at the sides of the screen it must not lie on whoever comes in.</param>
    protected void UpdateShow(bool clearsFaces = true)
    {
        Vector2 player = HeroPlace;
        Vector2? place = GetBoundIntersection(transBound.Min, transBound.Max, player, InBound(transTarget!.Position));
        transRoot.Owner.SetActive(place != null);
        if (place is not { } point) return;
        transRoot.Owner.LocalPosition = clearsFaces ? LiftOverHeads(point) : point;
        Vector2 way = point - player;
        DoArrowAngle(way == Vector2.Zero ? 0 : MathF.Atan2(way.X, way.Y) * 180 / MathF.PI);
    }

    /// <summary>A place of the map in the space of the rectangle.</summary>
    protected Vector2 InBound(Vector2 place) => transBound.FromScreen(sceneCamera.WorldToScreen(place));

    /// <summary>The end itself when it lies in the rectangle, else where the way to it first crosses the rim; null when it never does.</summary>
    public static Vector2? GetBoundIntersection(Vector2 min, Vector2 max, Vector2 start, Vector2 end)
    {
        if (end.X >= min.X && end.X <= max.X && end.Y >= min.Y && end.Y <= max.Y) return end;
        Vector2 dir = Vector2.Normalize(end - start);
        float best = float.MaxValue;
        ReadOnlySpan<Vector2> corners = [min, new(min.X, max.Y), max, new(max.X, min.Y)];
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 edge = corners[(i + 1) % corners.Length] - corners[i], toCorner = corners[i] - start;
            float den = dir.X * edge.Y - dir.Y * edge.X;
            if (MathF.Abs(den) < 1e-7f) continue;
            float along = (toCorner.X * edge.Y - toCorner.Y * edge.X) / den;
            float onEdge = (toCorner.X * dir.Y - toCorner.Y * dir.X) / den;
            if (along > 0 && along < best && onEdge is >= 0 and <= 1) best = along;
        }
        return best == float.MaxValue ? null : start + dir * best;
    }

    Vector2 LiftOverHeads(Vector2 point)
    {
        if (point.X > transBound.Min.X + 1 && point.X < transBound.Max.X - 1) return point;
        Vector2 hero = transPlayer.Position, player = HeroPlace;
        float unit = InBound(hero + Vector2.UnitY).Y - player.Y;
        if (!MapObj.FindGround(hero + (point - player) / unit, out Vector2 ground)) return point;
        return point with { Y = Math.Clamp(player.Y + (ground.Y + AboveHeads - hero.Y) * unit, transBound.Min.Y, transBound.Max.Y) };
    }

    /// <summary>Turns the arrow, and what lies in it back upright.</summary>
    /// <param name="angle">Degrees from up, clockwise.</param>
    void DoArrowAngle(float angle)
    {
        transArrow.Owner.LocalAngle = -angle;
        transInfo.Owner.LocalAngle = angle;
    }
}
