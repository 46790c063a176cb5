namespace GamePlay.Battle;

/// <summary>Lets a unit's skeleton blink while nothing can hurt it.</summary>
public sealed class InvincibleBlinkEffect : Component
{
    public float blinkInterval = 0.2f;
    public float minAlpha = 0.3f;
    public float maxAlpha = 1;
    public float fadeSpeed = 5;

    public bool IsInvincible { get; private set; }

    /// <summary>Blinks for so many seconds, unless it blinks already.</summary>
    public void ActivateInvincible(float invincibleDuration) => throw new NotImplementedException();
    public void SetAlpha(float alpha) => throw new NotImplementedException();
}
