using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.UI;

namespace Engine.Tweens;

/// <summary>
/// Something on its way to another value. Tweens advance once a frame in engine time, ease out unless told otherwise, and end
/// without a word when their target is destroyed. A handle to a tween that is over does nothing.
/// </summary>
public readonly struct Tween
{
    /// <summary>Stands in a place to go to for a coordinate that is left to others.</summary>
    public const float Free = float.NaN;

    readonly TweenState? state;
    readonly int life;

    Tween(TweenState state)
    {
        this.state = state;
        life = state.Life;
    }

    public bool IsAlive => state != null && state.Life == life;

    public static Tween Move(SceneObject thing, Vector2 to, float seconds) => To(thing, TweenTrait.Position, new(to, 0, 0), seconds);
    public static Tween MoveLocal(SceneObject thing, Vector2 to, float seconds) => To(thing, TweenTrait.LocalPosition, new(to, 0, 0), seconds);
    public static Tween MoveAnchored(UIRect rect, Vector2 to, float seconds) => To(rect, TweenTrait.AnchoredPosition, new(to, 0, 0), seconds);
    public static Tween Resize(UIRect rect, Vector2 to, float seconds) => To(rect, TweenTrait.Size, new(to, 0, 0), seconds);
    public static Tween Scale(SceneObject thing, float to, float seconds) => To(thing, TweenTrait.Scale, new(to), seconds);
    public static Tween Scale(SceneObject thing, Vector2 to, float seconds) => To(thing, TweenTrait.Scale, new(to, 0, 0), seconds);
    public static Tween Turn(SceneObject thing, float toAngle, float seconds) => To(thing, TweenTrait.Angle, new(toAngle), seconds);
    public static Tween Tint(Renderer renderer, Color to, float seconds) => To(renderer, TweenTrait.Color, new(to.R, to.G, to.B, to.A), seconds);
    public static Tween Fade<T>(T thing, float toAlpha, float seconds) where T : Component, IFade => To(thing, TweenTrait.Alpha, new(toAlpha), seconds);

    /// <summary>Changes any trait of an object, from what it is when the tween begins.</summary>
    public static Tween To(EngineObject target, TweenTrait trait, Vector4 to, float seconds)
    {
        TweenState state = RunningTweens.Start(target, seconds);
        state.Trait = trait;
        state.To = to;
        return new(state);
    }

    /// <summary>Moves an object in the world along straight lines from point to point, at an even pace but for the ease.</summary>
    public static Tween Follow(SceneObject thing, ReadOnlySpan<Vector2> path, float seconds)
    {
        TweenState state = RunningTweens.Start(thing, seconds);
        state.SetPath(path);
        return new(state);
    }

    /// <summary>Hands a number on its way to a function, every frame.</summary>
    public static Tween Value(EngineObject? target, float from, float to, float seconds, Action<float> step)
    {
        TweenState state = RunningTweens.Start(target, seconds);
        (state.FirstNumber, state.LastNumber, state.OnNumber) = (from, to, step);
        return new(state);
    }

    /// <summary>Hands a whole number on its way to a function, every frame, exact at any size.</summary>
    public static Tween Count(EngineObject? target, int from, int to, float seconds, Action<int> step)
    {
        TweenState state = RunningTweens.Start(target, seconds);
        (state.FirstNumber, state.LastNumber, state.OnWholeNumber) = (from, to, step);
        return new(state);
    }

    /// <summary>Changes nothing: to complete after a time, or to pause a sequence.</summary>
    public static Tween Wait(EngineObject? target, float seconds) => new(RunningTweens.Start(target, seconds));

    /// <summary>A tween made of others: add them with <see cref="Then(Tween)"/> and <see cref="With"/>.</summary>
    public static Tween Sequence(EngineObject? target) => new(RunningTweens.Start(target, 0));

    /// <summary>Ends all tweens of a target where they are, without completing them. An object and its rectangle count as one.</summary>
    public static void Kill(EngineObject target) => RunningTweens.Kill(target);

    /// <summary>Adds a step that begins when all steps so far are over.</summary>
    public Tween Then(Tween step) => Add(step, together: false);

    /// <summary>Adds a call between the steps.</summary>
    public Tween Then(Action call) => Then(Wait(null, 0).OnComplete(call));

    /// <summary>Adds a step that begins together with the one added last.</summary>
    public Tween With(Tween step) => Add(step, together: true);

    public Tween Ease(Ease ease)
    {
        if (IsAlive) state!.Ease = ease;
        return this;
    }

    public Tween Delay(float seconds)
    {
        if (IsAlive) state!.Delay = seconds;
        return this;
    }

    /// <summary>Begins anew when it is done, so many times in all; without a number for ever.</summary>
    public Tween Repeat(int times = -1)
    {
        if (IsAlive) state!.Laps = times;
        return this;
    }

    /// <summary>Makes it faster or slower, at any moment; 0 holds it.</summary>
    public Tween Speed(float speed)
    {
        if (IsAlive) state!.Speed = MathF.Max(speed, 0);
        return this;
    }

    /// <summary>Called once, when the delay is over.</summary>
    public Tween OnStart(Action? call)
    {
        if (IsAlive) state!.OnStart = call;
        return this;
    }

    /// <summary>Called when the tween has reached its end; takes the place of an earlier call.</summary>
    public Tween OnComplete(Action? call)
    {
        if (IsAlive) state!.OnComplete = call;
        return this;
    }

    /// <summary>Ends it where it is, without completing it.</summary>
    public void Kill()
    {
        if (IsAlive) state!.End();
    }

    Tween Add(Tween step, bool together)
    {
        if (IsAlive && step.IsAlive && RunningTweens.Adopt(step.state!)) state!.Add(step.state!, together);
        return this;
    }
}
