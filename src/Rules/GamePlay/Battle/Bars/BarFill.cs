using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>The filled part of a bar. It slides from the value that shows to the one that it should have.</summary>
sealed class BarFill
{
    readonly Material material;
    readonly Action<float> set;
    readonly Action startSlide, endSlide;
    BattleTimer? delay;
    BattleTweener? slide;
    float target, seconds;

    public BarFill(SpriteRenderer picture)
    {
        // Each bar has its own values.
        picture.Material = material = picture.Material?.Clone() ?? new(Shader.Plain);
        set = Show;
        startSlide = StartSlide;
        endSlide = () => slide = null;
    }

    public float Shown { get; private set; }
    public Color Color { set => material.Color = value; }

    public void Set(float value)
    {
        target = value;
        Show(value);
    }

    /// <summary>Ends a slide at once, at the value to which it was going.</summary>
    public void Finish()
    {
        Stop();
        Show(target);
    }

    void Show(float value)
    {
        Shown = value;
        material.SetFloat("_FillAmount", value);
    }

    /// <summary>Slides to another value from the one that shows now.</summary>
    public void SlideTo(float value, float seconds, float after = 0)
    {
        Stop();
        (target, this.seconds) = (value, seconds);
        if (value == Shown) return;
        if (after > 0) delay = BattleTimerMgr.AddSingleTimer(after, startSlide, ignorePause: true, "HpBar");
        else StartSlide();
    }

    public void Stop()
    {
        delay?.Destroy();
        slide?.Destroy();
        delay = null;
        slide = null;
    }

    void StartSlide()
    {
        // The delay is over: from now on its timer may be somebody else's.
        delay = null;
        slide = BattleTimerMgr.StartTweener(Shown, target, seconds, set, endSlide, ignorePause: true);
    }
}
