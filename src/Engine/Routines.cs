using System.Collections;

namespace Engine;

/// <summary>All running routines, in the order in which they began.</summary>
static class Routines
{
    static readonly List<Routine> Running = [];

    /// <summary>The first step is taken at once.</summary>
    public static Routine Start(Component owner, IEnumerator steps)
    {
        Routine routine = new(owner, steps);
        // Listed before it begins: its first step may be what ends it.
        owner.HasRoutines = true;
        Running.Add(routine);
        routine.Advance();
        return routine;
    }

    public static void StopAll(Component owner)
    {
        if (!owner.HasRoutines) return;
        owner.HasRoutines = false;
        foreach (Routine routine in Running)
            if (routine.Owner == owner) routine.Stop();
    }

    /// <summary>One frame. A routine that began in it has taken its step already.</summary>
    public static void Advance()
    {
        int end = Running.Count;
        if (end == 0) return;
        for (int i = 0; i < end; i++)
            if (Running[i].BornInFrame != Time.Frame) Running[i].Advance();
        Running.RemoveAll(static routine => routine.IsDone);
    }

    public static void Reset() => Running.Clear();
}
