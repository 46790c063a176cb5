using Engine.UI;

namespace Engine.Tweens;

/// <summary>All running tweens, in the order in which they began.</summary>
static class RunningTweens
{
    /// <summary>Steps of sequences have left a hole: their sequence moves them.</summary>
    static readonly List<TweenState?> Running = new(512);
    static readonly Stack<TweenState> Spare = new(512);

    public static TweenState Start(EngineObject? target, float seconds)
    {
        if (!Spare.TryPop(out TweenState? state)) state = new();
        state.Reset(target, seconds);
        Running.Add(state);
        return state;
    }

    /// <summary>Takes a tween out of the running ones, for a sequence; false when another one has it.</summary>
    public static bool Adopt(TweenState step)
    {
        int at = Running.LastIndexOf(step);
        if (at >= 0) Running[at] = null;
        return at >= 0;
    }

    /// <summary>Ends all tweens of a target. An object and its rectangle count as one.</summary>
    public static void Kill(EngineObject target)
    {
        EngineObject key = Key(target);
        foreach (TweenState? state in Running)
            if (state?.Target is { } own && Key(own) == key) state.End();
    }

    /// <summary>One frame. A tween that began in it shows its first value and loses no time.</summary>
    public static void Advance()
    {
        int end = Running.Count;
        for (int i = 0; i < end; i++)
        {
            if (Running[i] is not { IsOver: false } state) continue;
            try
            {
                state.Move(state.BornInFrame == Time.Frame ? 0 : Time.Delta);
            }
            catch (Exception exception)
            {
                state.End();
                Log.Exception(exception, state.Target);
            }
        }
        Clean();
    }

    public static void Reset()
    {
        foreach (TweenState? state in Running) state?.End();
        Clean();
    }

    static void Clean()
    {
        int kept = 0;
        for (int i = 0; i < Running.Count; i++)
        {
            if (Running[i] is not { } state) continue;
            if (state.IsOver) state.Clear(Spare);
            else Running[kept++] = state;
        }
        Running.RemoveRange(kept, Running.Count - kept);
    }

    static EngineObject Key(EngineObject target) => target is UIRect rect ? rect.Owner : target;
}
