namespace TRVX;

/// <summary>One cubic segment, P(t) = A t³ + B t² + C t + D, on which one can also move by length instead of by t.</summary>
public sealed class ParametricCurve
{
    readonly Vector2[] gaussWX = [.. CurveTool.gaussWX10];

    ParametricCurve(Vector2[] points, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        this.points = points;
        A = a;
        B = b;
        C = c;
        D = d;
        arcLength = GetArcLength(1);
    }

    public readonly Vector2[] points;
    public readonly Vector2 A, B, C, D;
    public readonly float arcLength;

    public static ParametricCurve CreateByBezier(Vector2[] points)
    {
        Vector2 p0 = points[0], p1 = points[1], p2 = points[2], p3 = points[3];
        return new(points, -p0 + 3 * p1 - 3 * p2 + p3, 3 * p0 - 6 * p1 + 3 * p2, 3 * p1 - 3 * p0, p0);
    }

    public static ParametricCurve CreateByCatmull(Vector2[] points)
    {
        Vector2 p0 = points[0], p1 = points[1], p2 = points[2], p3 = points[3];
        return new(points, (-p0 + 3 * p1 - 3 * p2 + p3) / 2, (2 * p0 - 5 * p1 + 4 * p2 - p3) / 2, (p2 - p0) / 2, p1);
    }

    public Vector2 GetPoint(float t) => ((A * t + B) * t + C) * t + D;

    public Vector2 GetPointDer(float t) => (3 * A * t + 2 * B) * t + C;

    /// <summary>The length from the start to t.</summary>
    public float GetArcLength(float t)
    {
        float half = t / 2, sum = 0;
        foreach (Vector2 row in gaussWX) sum += row.X * GetPointDer(half + half * row.Y).Length();
        return half * sum;
    }

    /// <summary>The share of the length that is reached at t.</summary>
    public float T2S(float t) => GetArcLength(t) / arcLength;

    public float T2SDer(float t) => GetPointDer(t).Length() / arcLength;

    /// <summary>Where a share of the length is reached. Stands still where the curve itself does.</summary>
    public float S2T(float s)
    {
        s = Math.Clamp(s, 0, 1);
        float t = s;
        for (int i = 0; i < 4; i++)
        {
            float speed = T2SDer(t);
            if (!(speed > 0)) break;
            t -= (T2S(t) - s) / speed;
        }
        return t;
    }

    public float[] SToTs(float[] sArr) => Array.ConvertAll(sArr, S2T);

    public Vector2 GetPointByS(float s) => GetPoint(S2T(s));

    /// <summary>Points at equal distances along the curve.</summary>
    public Vector2[] GetPointsByS(int segment) => CurveTool.Sample(segment, GetPointByS);
}
