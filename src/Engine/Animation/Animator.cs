using Engine.Templates;

namespace Engine.Animation;

/// <summary>
/// Plays the states of an animation on its object and those below. The first state plays whenever the animator comes to life,
/// unless another one has been asked for. A state that has ended leaves its objects to others.
/// </summary>
public sealed class Animator : Component
{
    readonly Dictionary<string, AnimatedPart?> parts = [];
    readonly List<(ClipPart Part, AnimatedPart Target)> playing = [];
    Playhead head;
    int bornInFrame;
    bool isSettled = true, isAsked;

    [Field] public AnimationFile? Animation { get; set; }

    /// <summary>1 is the state's own pace; 0 holds it.</summary>
    [Field] public float Speed { get; set; } = 1;

    /// <summary>The state that plays, or has played last.</summary>
    public AnimationClip? State { get; private set; }

    /// <summary>Plays a state from its beginning, also when it plays already.</summary>
    /// <param name="state">The state's name.</param>
    /// <param name="from">Where to begin, from 0 to 1; 1 shows the end without the way there.</param>
    public void Play(string state, float from = 0)
    {
        if (Animation?.Find(state) is { } clip) Play(clip, from);
        else Log.Error($"{this} can't play '{state}': {(Animation == null ? "it has no animation" : $"{Animation.Name} has no such state")}.");
    }

    protected override void OnEnabled()
    {
        if (!isAsked && Animation is { States: [var first, ..] }) Play(first, 0);
        isAsked = false;
    }

    protected override void OnDisabled() => isAsked = false;

    protected override void OnAnimate()
    {
        if (isSettled || State is not { } state) return;
        if (bornInFrame != Time.Frame) head.Move(Time.Delta * Speed);
        Show();
        for (int passed = head.Pass(state.EventTimes); passed != Playhead.Nothing; passed = head.Pass(state.EventTimes))
        {
            if (passed >= 0) EventCall.Raise(Owner, state.Events[passed]);
            if (State != state || bornInFrame == Time.Frame && head.Time == 0) return;
        }
        isSettled = head.IsDone;
    }

    void Play(AnimationClip clip, float from)
    {
        isAsked = !IsAtWork;
        State = clip;
        isSettled = false;
        bornInFrame = Time.Frame;
        head = new(clip.Length, clip.Loops);
        head.JumpTo(from < 1 ? from * clip.Length : float.MaxValue, clip.EventTimes);
        playing.Clear();
        foreach (ClipPart part in clip.Parts)
            if (Find(part.Name) is { } target) playing.Add((part, target));
        foreach (AnimatedPart? part in parts.Values) part?.Restore(part.Traits & ~TraitsOf(part));
        Show();
    }
}
