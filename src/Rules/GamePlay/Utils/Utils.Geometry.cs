using GamePlay.Battle;
using TRVX;

namespace GamePlay;

/// <summary>Curves, angles, lines and directions.</summary>
public static partial class Utils
{
    public static float Bezier(float c1, float c2, float c3, float c4, float t) =>
        c4 * t * t * t + (1 - t) * (3 * c3 * t * t + (1 - t) * ((3 * c2 - c1) * t + c1));

    public static Vector2 Bezier2(Vector2 p0, Vector2 p1, Vector2 p2, float t) => p0 * ((1 - t) * (1 - t)) + p1 * (2 * t * (1 - t)) + p2 * (t * t);

    public static Vector2 Bezier3(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, float t) =>
        p0 * ((1 - t) * (1 - t) * (1 - t)) + p1 * (3 * t * (1 - t) * (1 - t)) + p2 * (3 * t * t * (1 - t)) + p3 * (t * t * t);

    /// <summary>Points of a curve from its first to its last, for something that is to fly along.</summary>
    public static Vector2[] GetBezier2PathPoints(Vector2 p0, Vector2 p1, Vector2 p2, int segmentNum)
    {
        Vector2[] points = new Vector2[segmentNum];
        for (int i = 0; i < segmentNum; i++) points[i] = Bezier2(p0, p1, p2, i / (segmentNum - 1f));
        return points;
    }

    /// <summary>The point after this part of the curve's length.</summary>
    public static Vector2 GetPointUniformSpeed(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, float s) =>
        ParametricCurve.CreateByBezier([p0, p1, p2, p3]).GetPointByS(s);

    /// <summary>Turns a direction counter-clockwise.</summary>
    public static Vector2 RotateByZ(Vector2 dir, float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle * (MathF.PI / 180));
        return new(dir.X * cos - dir.Y * sin, dir.X * sin + dir.Y * cos);
    }

    /// <summary>Degrees from straight up to a direction, counter-clockwise.</summary>
    public static float AngleFromUp(Vector2 dir) => MathF.Atan2(-dir.X, dir.Y) * (180 / MathF.PI);

    /// <summary>A way's direction; zero when the way is next to none.</summary>
    public static Vector2 Direction(Vector2 way) => way.Length() > 1e-5f ? Vector2.Normalize(way) : Vector2.Zero;

    public static Vector2 RotateAroundPoint(Vector2 point, Vector2 pivot, float angle) => pivot + RotateByZ(point - pivot, angle);

    public static float Arcsin(float opposite, float hypotenuse) =>
        opposite == 0 || hypotenuse == 0 ? 0 : MathF.Asin(MathF.Abs(opposite) / hypotenuse) * (180 / MathF.PI);

    /// <summary>The mirror image of a point across a line.</summary>
    public static Vector2 GetSymmetricPoint(Vector2 lineA, Vector2 lineB, Vector2 p)
    {
        Vector2 along = lineB - lineA;
        Vector2 foot = lineA + along * (Vector2.Dot(along, p - lineA) / along.LengthSquared());
        return 2 * foot - p;
    }

    /// <summary>Where two lines meet, however far beyond the points that name them; parallel ones don't.</summary>
    public static (bool found, Vector2 point) GetTwoLineIntersection(Vector2 from1, Vector2 to1, Vector2 from2, Vector2 to2)
    {
        Vector2 d1 = to1 - from1, d2 = to2 - from2, between = from2 - from1;
        float den = d1.X * d2.Y - d1.Y * d2.X;
        return MathF.Abs(den) < 0.0001f ? default : (true, from1 + d1 * ((between.X * d2.Y - between.Y * d2.X) / den));
    }

    /// <summary>Where the line from one point through another leaves the view, whose lower edge is a wall.</summary>
    public static Vector2 CalcDirToBattleArea(Vector2 fromPos, Vector2 toPos, float wallY)
    {
        Vector2 topLeft = CameraFollow2D.ViewToWorld(new(0.01f, 0.99f));
        float right = CameraFollow2D.ViewToWorld(new(0.99f, 0.01f)).X;
        float y = toPos.Y > fromPos.Y ? topLeft.Y : wallY, x = toPos.X > fromPos.X ? right : topLeft.X;
        Vector2 level = Meet(new(topLeft.X, y), new(right, y)), upright = Meet(new(x, wallY), new(x, topLeft.Y));
        return Vector2.Distance(upright, toPos) > Vector2.Distance(level, toPos) ? level : upright;

        Vector2 Meet(Vector2 from, Vector2 to) => GetTwoLineIntersection(fromPos, toPos, from, to) is (true, Vector2 point) ? point : new(100, 100);
    }

    public static bool IsCoaxial(EDir dir1, EDir dir2) =>
        (dir1, dir2) is (EDir.Left or EDir.Right, EDir.Left or EDir.Right) or (EDir.Up or EDir.Down, EDir.Up or EDir.Down);

    /// <summary>Whether one can turn off somewhere.</summary>
    public static bool HasNoCoaxial(List<EDir> dirs, EDir dir)
    {
        foreach (EDir other in dirs)
            if (!IsCoaxial(other, dir)) return true;
        return false;
    }

    public static EDir Negate(EDir dir) => dir switch { EDir.Left => EDir.Right, EDir.Up => EDir.Down, EDir.Down => EDir.Up, _ => EDir.Left };

    public static EFaceSide Back(EFaceSide side) => side == EFaceSide.Left ? EFaceSide.Right : EFaceSide.Left;
}
