/*
 * Pairs a reader with a writer, so that a tween can blend any property as a Vector4 without
 * knowing its type. TweenState calls Get when the tween begins, and again where a target
 * coordinate is NaN, then Set for each value shown. The delegates cast the object, so one of the
 * wrong kind throws there, and RunningTweens logs that and ends the tween.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.UI;

namespace Engine.Tweens;

/// <summary>Something of an object that tweens can change: up to four numbers.</summary>
public sealed class TweenTrait(Func<EngineObject, Vector4> get, Action<EngineObject, Vector4> set)
{
    internal static readonly TweenTrait Position = new(static thing => Wide(((SceneObject)thing).Position), static (thing, to) => ((SceneObject)thing).Position = new(to.X, to.Y));
    internal static readonly TweenTrait LocalPosition = new(static thing => Wide(((SceneObject)thing).LocalPosition),
        static (thing, to) => ((SceneObject)thing).LocalPosition = new(to.X, to.Y));
    internal static readonly TweenTrait AnchoredPosition = new(static thing => Wide(((UIRect)thing).AnchoredPosition),
        static (thing, to) => ((UIRect)thing).AnchoredPosition = new(to.X, to.Y));
    internal static readonly TweenTrait Size = new(static thing => Wide(((UIRect)thing).Size), static (thing, to) => ((UIRect)thing).Size = new(to.X, to.Y));
    internal static readonly TweenTrait Scale = new(static thing => Wide(((SceneObject)thing).LocalScale), static (thing, to) => ((SceneObject)thing).LocalScale = new(to.X, to.Y));
    /// <summary>
    /// Blends as a plain number, without seeking the shorter turn: from 350 to 10 it passes 180.
    /// </summary>
    internal static readonly TweenTrait Angle = new(static thing => new(((SceneObject)thing).LocalAngle), static (thing, to) => ((SceneObject)thing).LocalAngle = to.X);
    /// <summary>
    /// The pattern always matches; it names the color so that one read serves all four numbers.
    /// </summary>
    internal static readonly TweenTrait Color = new(
        static thing => ((Renderer)thing).Color is var color ? new(color.R, color.G, color.B, color.A) : default,
        static (thing, to) => ((Renderer)thing).Color = new(to.X, to.Y, to.Z, to.W));

    internal static readonly TweenTrait Alpha = new(static thing => new(((IFade)thing).Alpha), static (thing, to) => ((IFade)thing).Alpha = to.X);

    internal Vector4 Get(EngineObject thing) => get(thing);

    internal void Set(EngineObject thing, Vector4 to) => set(thing, to);

    /// <summary>
    /// Tween pads its targets with zeros too, so Z and W stay 0 all the way.
    /// </summary>
    static Vector4 Wide(Vector2 value) => new(value, 0, 0);
}
