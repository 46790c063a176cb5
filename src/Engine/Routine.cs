using System.Collections;

namespace Engine;

/// <summary>A wait inside a routine: so many seconds of frame time.</summary>
public sealed record Wait(float Seconds);

/// <summary>
/// A running routine. Its steps yield null for the next frame, a <see cref="Wait"/>, a <see cref="System.Threading.Tasks.Task"/>,
/// another routine, or steps of their own that must end first.
/// </summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> steps = new();
    double wakeAt;
    object? waitsFor;

    internal Routine(Component owner, IEnumerator first)
    {
        Owner = owner;
        steps.Push(first);
    }

    public Component Owner { get; }
    public bool IsDone { get; private set; }
    internal int BornInFrame { get; } = Time.Frame;

    public void Stop() => IsDone = true;

    internal void Advance()
    {
        if (IsDone || Time.Elapsed < wakeAt || waitsFor is Routine { IsDone: false } or Task { IsCompleted: false }) return;
        waitsFor = null;
        try
        {
            while (!IsDone && !Step()) { }
        }
        catch (Exception exception)
        {
            IsDone = true;
            Log.Exception(exception, Owner);
        }
    }

    /// <summary>Takes one step; true when the routine now waits.</summary>
    bool Step()
    {
        if (!steps.TryPeek(out IEnumerator? current))
        {
            IsDone = true;
            return true;
        }
        if (!current.MoveNext())
        {
            steps.Pop();
            return false;
        }
        switch (current.Current)
        {
            case IEnumerator inner:
                steps.Push(inner);
                return false;
            case Wait wait:
                wakeAt = Time.Elapsed + wait.Seconds;
                return true;
            default:
                waitsFor = current.Current;
                return true;
        }
    }
}
