namespace Engine.Animation;

/// <summary>
/// Where a play stands on its time line, and what it has passed on the way. After a move the player asks <see cref="Pass"/>
/// until nothing is left: events come out in the order of the time line, however long the frame was, and the end comes out
/// once each time it is reached.
/// </summary>
struct Playhead(float length, bool loops)
{
    public const int Nothing = -1;
    public const int End = -2;

    float time;
    int next;

    public readonly float Length => length;
    public readonly bool Loops => loops;

    /// <summary>True for a play that doesn't loop and has reported its end.</summary>
    public bool IsDone { get; private set; }

    /// <summary>The place on the time line, from 0 to the length.</summary>
    public readonly float Time => time < length ? time : loops && length > 0 ? time % length : length;

    /// <summary>Jumps to a place. What lies before it counts as long past.</summary>
    public void JumpTo(float place, ReadOnlySpan<float> events)
    {
        time = loops && length > 0 ? place % length : place;
        IsDone = false;
        for (next = 0; next < events.Length && events[next] < time; next++) { }
    }

    public void Move(float seconds) => time += seconds;

    /// <summary>The next event that the last move has passed, <see cref="End"/>, or <see cref="Nothing"/>.</summary>
    public int Pass(ReadOnlySpan<float> events)
    {
        if (next < events.Length && events[next] <= time) return next++;
        if (IsDone || time < length || loops && length <= 0) return Nothing;
        if (loops)
        {
            time -= length;
            next = 0;
        }
        else IsDone = true;
        return End;
    }
}
