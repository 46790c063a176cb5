namespace Engine.Animation;

/// <summary>How a value travels from one end to the other.</summary>
public enum Ease
{
    /// <summary>Between keys: in one curve through all of them, resting only where the value turns. Alone: starts and ends gently.</summary>
    Smooth,
    Linear,
    /// <summary>Stays, then jumps at the end.</summary>
    Hold,
    InQuad,
    OutQuad,
    InOutQuad,
    /// <summary>Goes a little too far and comes back.</summary>
    OutBack,
}

public static class Easing
{
    /// <summary>How far past its end <see cref="Ease.OutBack"/> swings; 1.7 makes it a tenth of the way.</summary>
    internal const float Overshoot = 1.7f;

    /// <summary>How much of the way is done after a part of the time, both from 0 to 1.</summary>
    public static float Apply(Ease ease, float t) => ease switch
    {
        Ease.Smooth => t * t * (3 - 2 * t),
        Ease.Hold => t < 1 ? 0 : 1,
        Ease.InQuad => t * t,
        Ease.OutQuad => t * (2 - t),
        Ease.InOutQuad => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        Ease.OutBack => 1 + (t - 1) * (t - 1) * ((Overshoot + 1) * (t - 1) + Overshoot),
        _ => t,
    };
}
