/*
 * Wraps engine calls in extension methods, so that callers need neither walk from a component to
 * its owner nor handle masks and track entries themselves. Where the receiver is declared
 * nullable, null is allowed: nothing happens, or the answer is null or false. The other receivers
 * must exist. Nothing is stored here: state stays in the engine objects, such as the layer mask of
 * a body or the track entry of a skeleton. The questions about skeleton animations share one
 * lookup, which also reports missing skeleton data.
 */
using System.Globalization;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Controls;

namespace FrameWork;

/// <summary>Short forms for what the game does with engine objects all the time.</summary>
public static class ComponentExt
{
    /// <summary>
    /// A null component ends the whole chain, so Owner is not touched and the result is null.
    /// </summary>
    public static UIRect? RectTransform(this Component? component) => component?.Owner.Rect;

    public static ParticleCollector? ParticleCollector(this SceneObject? thing) => thing?.Get<ParticleCollector>();

    public static Tween DOValue(this EngineObject target, float fromValue, float toValue, float duration, Action<float> onUpdate) =>
        Tween.Value(target, fromValue, toValue, duration, onUpdate);

    /// <summary>Lets a text count to a number, alone or inside a format.</summary>
    public static Tween DOCounter(this Text text, int fromValue, int toValue, float duration, string formatStr = "", bool formatNumber = false) =>
        Tween.Count(text, fromValue, toValue, duration, number =>
        {
            // The short form turns 1500 into 1.50 and a K, with the decimal sign of the current
            // number format; the plain form writes 1500 in every language.
            string shown = formatNumber ? FrameUtils.FormatNumber(number) : number.ToString(CultureInfo.InvariantCulture);
            // The format receives finished text, not a number, so it needs a plain {0}: a numeric
            // specifier such as {0:N0} would have no effect on a string.
            text.Content = formatStr == "" ? shown : string.Format(LocalizationManager.Numbers, formatStr, shown);
        });

    /// <summary>
    /// A null button fails the type test and reaches the else branch, where the null check ends the
    /// call.
    /// </summary>
    public static void UpdateGray(this Button? button, bool isGray)
    {
        // An MButton greys itself by its own instance method, which C# prefers to an extension of
        // the same name. Without that method this call would bind to the extension again and never
        // end. Other buttons get a UIGray on their owner at the first call and reuse it later.
        if (button is MButton own) own.UpdateGray(isGray);
        else button?.Owner.GetOrAdd<UIGray>().UpdateStatus(isGray);
    }

    /// <summary>
    /// The UIGray is added even when the first call passes false, since GetOrAdd runs before the
    /// status is set.
    /// </summary>
    public static void UpdateGray(this Image? image, bool isGray) => image?.Owner.GetOrAdd<UIGray>().UpdateStatus(isGray);

    /// <summary>Sets how many come with the first burst.</summary>
    public static void SetEmissionBurstCount(this ParticleSystem particles, int count)
    {
        // Later bursts keep their counts, and a system without bursts is left as it is, because
        // index 0 would not exist.
        if (particles.Bursts.Count > 0) particles.Bursts[0].Count = count;
    }

    public static void RePlay(this Animator? animator, string name) => animator?.Play(name);

    public static void SetLayer(this SceneObject thing, string layerName)
    {
        // The pattern tests the number and names it in one step. A negative number leaves the
        // object on the layer it had.
        if (Layers.Number(layerName) is >= 0 and int layer) thing.Layer = layer;
    }

    // Layers that a body or collider passes through.

    public static void SetExcludeLayers(this Body? body, params ReadOnlySpan<string> layerNames)
    {
        // Replaces the whole mask, so layers that were excluded before and are not named now
        // collide again. To keep them, use AddExcludeLayers.
        if (body != null) body.ExcludedLayers = Layers.Mask(layerNames);
    }

    public static void AddExcludeLayers(this Body? body, params ReadOnlySpan<string> layerNames)
    {
        // OR only sets bits: a mask of 0100 with 0010 added becomes 0110, and adding a layer twice
        // changes nothing.
        if (body != null) body.ExcludedLayers |= Layers.Mask(layerNames);
    }

    public static void RemoveExcludeLayers(this Body? body, params ReadOnlySpan<string> layerNames)
    {
        // AND with the inverted mask clears just the named bits: 0110 without 0010 leaves 0100.
        // Layers that were not excluded stay so.
        if (body != null) body.ExcludedLayers &= ~Layers.Mask(layerNames);
    }

    /// <summary>
    /// Compares by bits, so other excluded layers do not disturb the answer. A name whose mask is 0
    /// gives false.
    /// </summary>
    public static bool HasExcludeLayers(this Body? body, string layerName) => body != null && (body.ExcludedLayers & Layers.Mask(layerName)) != 0;

    /// <summary>
    /// The collider forms use the same bit arithmetic as those for a body, but on the collider's
    /// own mask; changing one does not write to the other.
    /// </summary>
    public static void SetExcludeLayers(this Collider? collider, params ReadOnlySpan<string> layerNames)
    {
        if (collider != null) collider.ExcludedLayers = Layers.Mask(layerNames);
    }

    public static void AddExcludeLayers(this Collider? collider, params ReadOnlySpan<string> layerNames)
    {
        if (collider != null) collider.ExcludedLayers |= Layers.Mask(layerNames);
    }

    public static void RemoveExcludeLayers(this Collider? collider, params ReadOnlySpan<string> layerNames)
    {
        if (collider != null) collider.ExcludedLayers &= ~Layers.Mask(layerNames);
    }

    public static bool HasExcludeLayers(this Collider? collider, string layerName) =>
        collider != null && (collider.ExcludedLayers & Layers.Mask(layerName)) != 0;

    /// <summary>
    /// A missing name gives false without a log entry, while missing skeleton data also logs an
    /// error in Find. That makes this the quiet way to ask before playing an optional animation.
    /// </summary>
    public static bool HasSpineAnim(this SkeletonRenderer skeleton, string animName) => Find(skeleton, animName) != null;

    /// <summary>The seconds that an animation takes; 0, and an error, when there is none of that name.</summary>
    public static float GetSpineAnimLength(this SkeletonRenderer skeleton, string animName)
    {
        if (Find(skeleton, animName) is { } animation) return animation.Length;
        // Without skeleton data Find has already logged its own error, so this one is kept for the
        // case that the data is there and only the name is missing.
        if (skeleton.Data != null) DLog.LogError($"[{skeleton}]未找到动画[{animName}]");
        return 0;
    }

    public static TrackEntry SetSpineAnim(this SkeletonRenderer skeleton, int track, string name, bool loop, float mixDuration = 0, float speed = 1, float trackTime = 0)
    {
        // The entry exists only once Play has returned, so speed, time and mix are set on it
        // afterwards.
        TrackEntry entry = skeleton.Play(track, name, loop);
        entry.Speed = speed;
        entry.Time = trackTime;
        // A mixDuration of 0 does not mean a hard cut: the entry then keeps the mix that Play gave
        // it.
        if (mixDuration > 0) entry.Mix = mixDuration;
        return entry;
    }

    public static TrackEntry AddSpineAnim(this SkeletonRenderer skeleton, int track, string name, bool loop, float delay = 0) => skeleton.Queue(track, name, loop, delay);

    public static void SetSpineAlpha(this SkeletonRenderer skeleton, float alpha) => skeleton.Alpha = alpha;

    /// <summary>A routine that calls at each end of a state, so many times; start it on a component.</summary>
    public static System.Collections.IEnumerator CompleteCallback(this Animator animator, string stateName, Action callback, int count = 1)
    {
        // The length is read only after this first yield, so a state requested just before the
        // routine started has a chance to become current.
        yield return null;
        // Grants one more yield when another state is current. This is no loop: the next line
        // takes the length of whatever state is current by then.
        if (animator.State?.Name != stateName) yield return null;
        // Read once and used for every round, so later changes of state or length are not noticed.
        // Without a state it is 0. With a count of 3, the callback comes after about one, two and
        // three lengths; with a count of 0 it never comes.
        float length = animator.State?.Length ?? 0;
        for (int i = 0; i < count; i++)
        {
            yield return new Wait(length);
            callback();
        }
    }

    /// <summary>
    /// Returns null both for missing data and for an unknown name, but logs only the first; callers
    /// that treat an unknown name as an error must report it themselves.
    /// </summary>
    static SkeletonAnimation? Find(SkeletonRenderer skeleton, string animName)
    {
        if (skeleton.Data == null) DLog.LogError($"[{skeleton}]无法获取SkeletonData");
        return skeleton.Data != null && skeleton.Data.TryFindAnimation(animName, out SkeletonAnimation? animation) ? animation : null;
    }
}
