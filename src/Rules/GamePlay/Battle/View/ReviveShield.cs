using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>A dome over a hero as long as nothing can hurt him. The arc above it runs out with his time.</summary>
public sealed class ReviveShield : Component
{
    /// <summary>Seconds before the end from which on the dome blinks.</summary>
    const float LastSeconds = 0.5f;

    /// <summary>Seconds for which the dome is pale, and then bright.</summary>
    const float BlinkSeconds = 0.125f;

    public SpriteRenderer dome = null!;
    public ArcRenderer arc = null!;

    CharState? hero;
    float fullTime;

    public void Show(CharState hero)
    {
        this.hero = hero;
        fullTime = hero.immuneTime;
        Owner.SetActive(true);
        OnFrame();
    }

    protected override void OnFrame()
    {
        float left = hero is { dead: false } ? hero.immuneTime : 0;
        if (left <= 0)
        {
            Owner.SetActive(false);
            return;
        }
        arc.FillAmount = left / fullTime;
        dome.Alpha = left < LastSeconds && left % (2 * BlinkSeconds) < BlinkSeconds ? 0.35f : 1;
    }
}
