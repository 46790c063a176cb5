using System.Numerics;

namespace Engine.Paths;

/// <summary>Asks the current <see cref="RoadMap"/> for ways, for one walker.</summary>
public sealed class PathSeeker : Component
{
    static int cancels;

    readonly List<Vector2> path = [];
    Action<List<Vector2>>? answer;
    Vector2 from, to;
    int askedIn, cancelsThen;

    /// <summary>Forgets the requests of all seekers; none of them is answered.</summary>
    public static void CancelAll() => cancels++;

    /// <summary>The length of a way.</summary>
    public static float Length(List<Vector2> path)
    {
        float length = 0;
        for (int i = 1; i < path.Count; i++) length += Vector2.Distance(path[i - 1], path[i]);
        return length;
    }

    /// <summary>The way at once, the start first; the list is left empty when there is none.</summary>
    public void Find(Vector2 start, Vector2 goal, List<Vector2> into, bool endsAtBars = false)
    {
        into.Clear();
        RoadMap.Current?.FindPath(start, goal, into, endsAtBars);
    }

    /// <summary>The same, handed over in the next frame; the list holds during the call. A new request takes the place of the last one.</summary>
    public void Request(Vector2 start, Vector2 goal, Action<List<Vector2>> answered)
    {
        (from, to, answer, askedIn, cancelsThen) = (start, goal, answered, Time.Frame, cancels);
    }

    public void Cancel() => answer = null;

    protected override void OnFrame()
    {
        if (answer is not { } answered || askedIn == Time.Frame) return;
        answer = null;
        if (cancelsThen != cancels) return;
        Find(from, to, path);
        answered(path);
    }

    protected override void OnDisabled() => Cancel();
}
