using Engine.Templates;

namespace Engine.Animation;

/// <summary>
/// Plays the states of an animation on its object and those below. The first state plays whenever the animator comes to life,
/// unless another one has been asked for. What a state doesn't move is as the template has it; once a state has ended, its
/// objects are free for others to move.
/// </summary>
public sealed class Animator : Component
{
    readonly Dictionary<string, AnimatedPart?> parts = new(StringComparer.Ordinal);
    Playhead head;
    int plays, bornInFrame;
    bool isOver = true, isAsked;

    [Field] public AnimationFile? Animation { get; set; }

    /// <summary>1 is the states' own pace; 0 holds them.</summary>
    [Field] public float Speed { get; set; } = 1;

    /// <summary>The state that plays, or has played last.</summary>
    public AnimationClip? State { get; private set; }

    /// <summary>Plays a state from its beginning, also when it is at play.</summary>
    /// <param name="state">The state's name.</param>
    /// <param name="from">Where to begin, from 0 to 1; 1 shows the end without the way there, and without its events.</param>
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

    protected override void OnAnimate()
    {
        if (isOver || State is not { } state) return;
        if (bornInFrame != Time.Frame) head.Move(Time.Delta * Math.Max(Speed, 0));
        Show(state);
        int play = plays;
        for (int passed = head.Pass(state.EventTimes); passed != Playhead.Nothing; passed = head.Pass(state.EventTimes))
        {
            if (passed >= 0) EventCall.Raise(Owner, state.Events[passed]);
            if (play != plays) return;
        }
        isOver = head.IsDone;
    }

    void Play(AnimationClip clip, float from)
    {
        if (parts.Count == 0) Bind();
        isAsked = !IsAtWork;
        isOver = false;
        plays++;
        bornInFrame = Time.Frame;
        State = clip;
        head = new(clip.Length, clip.Loops);
        if (from > 0) head.JumpTo(from < 1 ? from * clip.Length : clip.Loops ? 0 : float.MaxValue, clip.EventTimes);
        foreach ((string name, AnimatedPart? part) in parts) part?.Restore(part.Traits & ~(clip.Find(name)?.Traits ?? 0));
        Show(clip);
    }

    void Show(AnimationClip clip)
    {
        float time = head.Time;
        for (int i = 0; i < clip.Parts.Count; i++) parts[clip.Parts[i].Name]?.Show(clip.Parts[i], time);
    }

    /// <summary>Finds all objects that any state moves, and keeps how they are now.</summary>
    void Bind()
    {
        foreach (AnimationClip clip in Animation!.States)
        {
            foreach (ClipPart part in clip.Parts)
            {
                if (!parts.TryGetValue(part.Name, out AnimatedPart? target))
                {
                    SceneObject? thing = part.Name == "" ? Owner : part.Name.Contains('/') ? Owner.Find(part.Name) : Owner.FindBelow(part.Name);
                    if (thing == null) Log.Error($"{this}: the state '{clip.Name}' moves '{part.Name}', which doesn't stand below.");
                    parts[part.Name] = target = thing == null ? null : new(thing);
                }
                if (target != null) target.Traits |= part.Traits;
            }
        }
    }
}
