using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>An arrow on the rim of a rectangle, on the way from the hero to something out of sight. It hides nothing that one has to read.</summary>
public abstract class UIBattleArrowBaseItem : UIItemBase
{
    /// <summary>The thickness of the thickest ceiling.</summary>
    const float Ceiling = 1;

    /// <summary>The distance into the next room from which on the arrow goes there, too.</summary>
    const float WellInto = 1.5f;

    /// <summary>The way leads along the floor, often to somebody's feet. So much higher is the middle of the room through which it leads.</summary>
    const float OverFloor = 2.5f;

    [Child("goArrow")] protected UIRect transArrow = null!;
    [Child("goInfo")] protected UIRect transInfo = null!;
    protected Camera sceneCamera = null!;

    /// <summary>What it points at.</summary>
    protected SceneObject? transTarget;

    /// <summary>The rectangle on whose rim the arrow stands.</summary>
    protected UIRect transBound = null!;

    /// <summary>What is moved to that rim.</summary>
    protected UIRect transRoot = null!;

    SceneObject transPlayer = null!;

    /// <summary>How high the ceiling is under which it hangs. There may be none.</summary>
    float? ceiling;

    /// <summary>Lets the arrow and all else that has to be read in a fight give way to each other.</summary>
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

    /// <summary>The arrow's usual place: where the way to its target leaves the rectangle, under the ceiling, over all who pass; null without one.</summary>
    protected virtual Vector2? Home => Cross(InBound(transPlayer.Position), InBound(transTarget!.Position)) is { } crossing ? UnderCeiling(crossing) : null;

    /// <summary>Where a way leaves the rectangle.</summary>
    protected Vector2? Cross(Vector2 start, Vector2 end) => GetBoundIntersection(transBound.Min, transBound.Max, start, end);

    protected void UpdateShow()
    {
        Vector2? home = Home;
        transRoot.Owner.SetActive(home != null);
        if (home == null) return;
        Vector2 place = transRoot.Owner.LocalPosition = Sign.Move(transBound.Owner, home.Value, transBound.Min, transBound.Max);
        Vector2 way = InBound(transTarget!.Position) - place;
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
            float distance = (toCorner.X * edge.Y - toCorner.Y * edge.X) / den;
            float onEdge = (toCorner.X * dir.Y - toCorner.Y * dir.X) / den;
            if (distance > 0 && distance < best && onEdge is >= 0 and <= 1) best = distance;
        }
        return best == float.MaxValue ? null : start + dir * best;
    }

    /// <summary>Under the ceiling of the room in which a point lies, or as high there as the rim lets it. The room stays the same
    /// as long as it would do for a point a little higher or lower.</summary>
    Vector2 UnderCeiling(Vector2 point)
    {
        if (FindCeiling(point, -WellInto) != ceiling && FindCeiling(point, WellInto) != ceiling) ceiling = FindCeiling(point, 0);
        return ceiling is { } height ? point with { Y = MathF.Min(InBound(new(0, height)).Y - transArrow.Height / 2, transBound.Max.Y) } : point;
    }

    /// <param name="point">In the space of the rectangle.</param>
    /// <param name="higher">So much higher on the map it is looked for.</param>
    float? FindCeiling(Vector2 point, float higher)
    {
        Vector2 place = ScreenSign.ToMap(transBound.Owner.FromLocal(point)) + new Vector2(0, OverFloor + higher);
        if ((MapObj.GetRoom(place) ?? MapObj.GetRoom(place - new Vector2(0, Ceiling))) is not { } room) return null;
        (Vector2 middle, _, float halfHeight) = Utils.GetSizeInfo(room.mCollider);
        return middle.Y + halfHeight;
    }

    /// <summary>Turns the arrow, and what lies in it back upright.</summary>
    /// <param name="angle">Degrees from up, clockwise.</param>
    void DoArrowAngle(float angle)
    {
        transArrow.Owner.LocalAngle = -angle;
        transInfo.Owner.LocalAngle = angle;
    }
}
