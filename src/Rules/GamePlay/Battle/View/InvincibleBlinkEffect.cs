using System.Collections;
using Engine.Skeletons;

namespace GamePlay.Battle;

/// <summary>Lets a unit's skeleton blink while nothing can hurt it. Blinks in real time.</summary>
public sealed class InvincibleBlinkEffect : Component
{
    public float blinkInterval = 0.2f;
    public float minAlpha = 0.3f;
    public float maxAlpha = 1;

    /// <summary>Change of the alpha in a second.</summary>
    public float fadeSpeed = 5;

    public SkeletonRenderer? skeletonRenderer;

    float invincibleTimer;

    /// <summary>The skeleton gets paler with each step, else brighter.</summary>
    bool isFadingIn = true;

    public bool IsInvincible { get; private set; }

    /// <summary>Blinks for so many seconds, unless it blinks already.</summary>
    public void ActivateInvincible(float invincibleDuration)
    {
        if (IsInvincible || !IsAtWork) return;
        IsInvincible = true;
        invincibleTimer = invincibleDuration;
        StartRoutine(Blink());
    }

    public void SetAlpha(float alpha)
    {
        if (skeletonRenderer != null) skeletonRenderer.Alpha = alpha;
    }

    protected override void OnCreated() => skeletonRenderer ??= Get<SkeletonRenderer>();

    /// <summary>Ends the blinking: the object may be used again for another unit, and must not stay pale.</summary>
    protected override void OnDisabled()
    {
        if (IsInvincible) End();
    }

    IEnumerator Blink()
    {
        Wait pause = new(blinkInterval);
        float alpha = maxAlpha;
        // A few steps of a fifth don't quite add up to one.
        for (; invincibleTimer > 0.001f; invincibleTimer -= blinkInterval)
        {
            float step = fadeSpeed * blinkInterval;
            alpha = Math.Clamp(isFadingIn ? alpha - step : alpha + step, minAlpha, maxAlpha);
            if (alpha == (isFadingIn ? minAlpha : maxAlpha)) isFadingIn = !isFadingIn;
            SetAlpha(alpha);
            yield return pause;
        }
        End();
    }

    void End()
    {
        SetAlpha(maxAlpha);
        IsInvincible = false;
    }
}
