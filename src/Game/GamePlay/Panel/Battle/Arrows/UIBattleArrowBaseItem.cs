using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>An arrow on the rim of a rectangle, on the way from the hero to something out of sight. It hides nothing that one has to read.</summary>
public abstract class UIBattleArrowBaseItem : UIItemBase
{
    /// <summary>No ceiling is thicker.</summary>
    const float Ceiling = 1;

    [Child("goArrow")] protected UIRect transArrow = null!;
    [Child("goInfo")] protected UIRect transInfo = null!;
    protected Camera sceneCamera = null!;

    /// <summary>What it points at.</summary>
    protected SceneObject? transTarget;

    /// <summary>The rectangle on whose rim it stands, and what is moved there.</summary>
    protected UIRect transBound = null!, transRoot = null!;

    SceneObject transPlayer = null!;

    /// <summary>The arrow as others see it.</summary>
    private protected ScreenSign Sign => field ??= new(ESign.Arrow, transArrow);

    public virtual void Init()
    {
        BattleManager battle = BattleManager.Instance;
        sceneCamera = battle.sceneCamera;
        transPlayer = battle.units.GetPlayerChar()!.GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY)!;
        Sign.Add();
    }

    public override void Update(float dt) => UpdateShow();

    protected bool IsTargetInScreen => sceneCamera.Sees(transTarget!.Position);

    /// <summary>The hero's middle in the space of the rectangle.</summary>
    protected Vector2 HeroPlace => InBound(transPlayer.Position);

    /// <param name="isLasting">It is there most of the time: it hangs under the ceiling, over all who pass.</param>
    protected void UpdateShow(bool isLasting = true)
    {
        Vector2 player = HeroPlace, min = transBound.Min, max = transBound.Max;
        Vector2? crossing = GetBoundIntersection(min, max, player, InBound(transTarget!.Position));
        Vector2? free = crossing is { } home ? Sign.Find(transBound.Owner, isLasting ? UnderCeiling(home) : home, min, max) : null;
        transRoot.Owner.SetActive(free != null);
        if (free == null) return;
        transRoot.Owner.LocalPosition = free.Value;
        Vector2 way = crossing!.Value - player;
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

    /// <summary>The highest place under a ceiling at or below a point.</summary>
    Vector2 UnderCeiling(Vector2 point)
    {
        Vector2 place = ScreenSign.ToMap(transBound.Owner.FromLocal(point));
        for (int i = 0; i < 2; i++)
        {
            if ((MapObj.GetRoom(place) ?? MapObj.GetRoom(place -= new Vector2(0, Ceiling))) is not { } room) return point;
            (Vector2 middle, _, float halfHeight) = Utils.GetSizeInfo(room.mCollider);
            float height = InBound(middle + new Vector2(0, halfHeight)).Y - transArrow.Height / 2;
            if (height <= transBound.Max.Y) return point with { Y = MathF.Max(height, transBound.Min.Y) };
            place.Y = middle.Y - halfHeight - Ceiling;
        }
        return point;
    }

    /// <summary>Turns the arrow, and what lies in it back upright.</summary>
    /// <param name="angle">Degrees from up, clockwise.</param>
    void DoArrowAngle(float angle)
    {
        transArrow.Owner.LocalAngle = -angle;
        transInfo.Owner.LocalAngle = angle;
    }
}
