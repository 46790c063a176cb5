using System.Numerics;

namespace Engine.Paths;

/// <summary>Asks the current <see cref="RoadMap"/> for ways, for one walker.</summary>
public sealed class PathSeeker : Component
{
    /// <summary>The length of a way.</summary>
    public static float Length(List<Vector2> path)
    {
        float length = 0;
        for (int i = 1; i < path.Count; i++) length += Vector2.Distance(path[i - 1], path[i]);
        return length;
    }

    /// <summary>The way at once, the start first; the list is left empty when there is none.</summary>
    /// <returns>Whether it leads to the goal.</returns>
    public bool Find(Vector2 start, Vector2 goal, List<Vector2> into, bool endsAtBars = false)
    {
        into.Clear();
        return RoadMap.Current?.FindPath(start, goal, into, endsAtBars) == true;
    }
}
