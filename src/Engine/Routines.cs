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
        routine.Advance();
        if (routine.IsDone) return routine;
        owner.HasRoutines = true;
        Running.Add(routine);
        return routine;
    }

    public static void StopAll(Component owner)
    {
        if (!owner.HasRoutines) return;
        owner.HasRoutines = false;
        foreach (Routine routine in Running)
            if (routine.Owner == owner) routine.Stop();
    }

    public static void Advance()
    {
        int end = Running.Count;
        if (end == 0) return;
        for (int i = 0; i < end; i++) Running[i].Advance();
        Running.RemoveAll(static routine => routine.IsDone);
    }

    public static void Reset() => Running.Clear();
}
