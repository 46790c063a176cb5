/*
 * Computes points on Bézier and Catmull-Rom segments and holds the tables for numerical
 * integration. Single points come from the cubic formulas, whole rows of points from Sample, which
 * walks the parameter from 0 to 1 in even steps. Even steps of the parameter are not even
 * distances; ParametricCurve covers that by measuring length with a copy of the ten-point table
 * and handing its own function to Sample.
 */
namespace TRVX;

/// <summary>Points of cubic segments, each given by four control points.</summary>
public static class CurveTool
{
    // Gauss-Legendre rules on [-1, 1]: weight and abscissa, by distance from 0.
    public static readonly Vector2[] gaussWX5 = Rule([(0.5688888889f, 0), (0.4786286705f, 0.5384693101f), (0.2369268851f, 0.9061798459f)]);

    /// <summary>
    /// Five pairs become ten rows, as none lies at 0. The weights of a full rule add up to 2, the
    /// width of [-1, 1], which is why an integral over [0, t] is scaled by t / 2.
    /// </summary>
    public static readonly Vector2[] gaussWX10 = Rule(
    [
        (0.2955242247f, 0.1488743390f), (0.2692667193f, 0.4333953941f), (0.2190863625f, 0.6794095683f), (0.1494513492f, 0.8650633667f), (0.0666713443f, 0.9739065285f),
    ]);

    /// <summary>
    /// The abscissa 0 stands for a single row, so these eight pairs give fifteen rows.
    /// </summary>
    public static readonly Vector2[] gaussWX15 = Rule(
    [
        (0.2025782419f, 0), (0.1984314853f, 0.2011940940f), (0.1861610000f, 0.3941513471f), (0.1662692058f, 0.5709721726f),
        (0.1395706779f, 0.7244177314f), (0.1071592205f, 0.8482065834f), (0.0703660475f, 0.9372733924f), (0.0307532420f, 0.9879925180f),
    ]);

    public static readonly Vector2[] gaussWX20 = Rule(
    [
        (0.1527533871f, 0.0765265211f), (0.1491729865f, 0.2277858511f), (0.1420961093f, 0.3737060887f), (0.1316886384f, 0.5108670020f), (0.1181945320f, 0.6360536807f),
        (0.1019301198f, 0.7463319065f), (0.0832767416f, 0.8391169718f), (0.0626720483f, 0.9122344283f), (0.0406014298f, 0.9639719273f), (0.0176140071f, 0.9931285992f),
    ]);

    /// <summary>
    /// At t = 0.5 the four points weigh 1/8, 3/8, 3/8 and 1/8. The curve starts at points[0] and
    /// ends at points[3], while the middle two only pull at it. Fewer than four points throw.
    /// </summary>
    public static Vector2 GetBezierPoint(Vector2[] points, float t)
    {
        float u = 1 - t;
        return u * u * u * points[0] + 3 * t * u * u * points[1] + 3 * t * t * u * points[2] + t * t * t * points[3];
    }

    public static Vector2[] GetBezierPoints(Vector2[] points, int segment) => Sample(segment, t => GetBezierPoint(points, t));

    /// <summary>A point between the second and the third control point.</summary>
    public static Vector2 GetCatmullPoint(Vector2[] points, float t)
    {
        // Only a negative t is shifted, into the range from 0 to 1: -0.25 becomes 0.75. From 0
        // upwards t stays as it is, so 1 is not wrapped to 0 and the end point can be reached.
        float u = t - Math.Min(MathF.Floor(t), 0);
        Vector2 p0 = points[0], p1 = points[1], p2 = points[2], p3 = points[3];
        // With u = 0 only 2 * p1 is left, which halves to p1; with u = 1 the terms add up to 2 *
        // p2. Segments that share their neighbouring points therefore join without a gap.
        return ((-p0 + 3 * p1 - 3 * p2 + p3) * (u * u * u) + (2 * p0 - 5 * p1 + 4 * p2 - p3) * (u * u) + (p2 - p0) * u + 2 * p1) / 2;
    }

    public static Vector2[] GetCatmullPoints(Vector2[] points, int segment) => Sample(segment, t => GetCatmullPoint(points, t));

    /// <summary>The Bézier control points of the same segment.</summary>
    public static Vector2[] CatmullPointsToBezier(Vector2[] catmull) =>
        [catmull[1], catmull[1] + (catmull[2] - catmull[0]) / 6, catmull[2] + (catmull[1] - catmull[3]) / 6, catmull[2]];

    /// <summary>
    /// Gives one point more than there are segments, both ends included: 4 segments sample at 0,
    /// 0.25, 0.5, 0.75 and 1. The segment count must be at least 1, since 0 would divide 0 by 0 and
    /// pass NaN.
    /// </summary>
    internal static Vector2[] Sample(int segment, Func<float, Vector2> point)
    {
        Vector2[] samples = new Vector2[segment + 1];
        // The cast forces a float division; in integers each step before the last would be 0.
        for (int i = 0; i <= segment; i++) samples[i] = point(i / (float)segment);
        return samples;
    }

    /// <summary>
    /// Mirrors the half table to the negative side and stores the weight in X and the abscissa in
    /// Y, the order that readers of the rows rely on.
    /// </summary>
    static Vector2[] Rule((float Weight, float Abscissa)[] half)
    {
        List<Vector2> rows = [];
        foreach ((float weight, float abscissa) in half)
        {
            // The centre has no mirror image; adding it twice would count its weight double.
            if (abscissa != 0) rows.Add(new(weight, -abscissa));
            rows.Add(new(weight, abscissa));
        }
        return [.. rows];
    }
}
