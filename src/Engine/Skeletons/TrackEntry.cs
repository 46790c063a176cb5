using Engine.Animation;

namespace Engine.Skeletons;

/// <summary>
/// An animation at play on a track of a skeleton. Entries are recycled: keep one only for as long as it is the track's current
/// one.
/// </summary>
public sealed class TrackEntry
{
    Playhead head;
    float speed, mixed;
    int bornInFrame;

    public int Track { get; private set; }

    /// <summary>Null for a play that only lets go of what was there before.</summary>
    public SkeletonAnimation? Animation { get; private set; }

    public string AnimationName => Animation?.Name ?? "";

    public bool Loops => head.Loops;

    /// <summary>1 is the animation's own pace; 0 holds it.</summary>
    public float Speed { get => speed; set => speed = float.IsFinite(value) ? Math.Clamp(value, 0, 100) : 0; }

    /// <summary>The place on the animation's time line. Jumping there passes no events.</summary>
    public float Time { get => head.Time; set => head.JumpTo(value, EventTimes); }

    /// <summary>Seconds in which it takes over from what the track showed before.</summary>
    public float Mix { get; set; }

    /// <summary>Seconds that a queued play still waits after the one before it.</summary>
    internal float Delay { get; set; }

    /// <summary>How much of it shows, from 0 to 1.</summary>
    internal float Weight => Mix <= 0 ? 1 : Easing.Apply(Ease.Smooth, Math.Min(mixed / Mix, 1));

    /// <summary>The end has been reached, by a looping play since something waits for it.</summary>
    internal bool HasEnded { get; set; }

    ReadOnlySpan<float> EventTimes => Animation == null ? default : Animation.EventTimes;

    internal void Reset(int track, SkeletonAnimation? animation, bool loops, float mix)
    {
        Track = track;
        Animation = animation;
        head = new(animation?.Length ?? 0, loops && animation != null);
        speed = 1;
        Mix = mix;
        Delay = 0;
        HasEnded = false;
    }

    internal void Begin(bool canMix)
    {
        bornInFrame = Engine.Time.Frame;
        mixed = canMix ? 0 : float.MaxValue;
    }

    /// <summary>Goes on by a frame. In the frame in which it began it shows its first pose.</summary>
    internal void Move(float seconds)
    {
        if (bornInFrame == Engine.Time.Frame) return;
        head.Move(seconds * speed);
        mixed += seconds;
    }

    internal int Pass() => head.Pass(EventTimes);
}
