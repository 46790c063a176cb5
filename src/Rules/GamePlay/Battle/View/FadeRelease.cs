using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>Lets a thing that has stood on the map fade before its pool gets it back: it would be gone from one frame to the next.</summary>
public sealed class FadeRelease : Component
{
    public float seconds = 0.25f;

    readonly Action release;
    CanvasGroup group = null!;
    Tween fade;

    public FadeRelease() => release = () => PoolManager.Release(Owner);

    /// <summary>Gives a thing back: at once, unless it fades and can be seen.</summary>
    public static void Release(SceneObject? thing)
    {
        if (thing is { IsActive: true } && thing.Get<FadeRelease>() is { } fading) fading.Begin();
        else PoolManager.Release(thing);
    }

    protected override void OnCreated() => group = Owner.GetOrAdd<CanvasGroup>();

    protected override void OnDisabled()
    {
        fade.Kill();
        group.Alpha = 1;
    }

    void Begin()
    {
        if (!fade.IsAlive) fade = Tween.Fade(group, 0, seconds).OnComplete(release);
    }
}
