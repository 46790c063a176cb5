using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>
/// Shakes the battle's picture, unless the player has switched vibration off. Shakes fade and never add up: the strongest one shows.
/// </summary>
public sealed class CameraShake : Component
{
    /// <summary>Swings a second to the side.</summary>
    const float SwingsX = 17;

    /// <summary>Swings a second up and down.</summary>
    const float SwingsY = 13;

    static CameraShake? current;

    Camera camera = null!;
    float strength, duration, left;

    /// <summary>Shakes for a critical hit, where the player sees it.</summary>
    public static void Twitch(Vector2 place)
    {
        if (Utils.IsVisible(place)) current?.Begin(4, 0.12f);
    }

    /// <summary>Shakes for an explosion, where the player sees it.</summary>
    public static void Jolt(Vector2 place)
    {
        if (Utils.IsVisible(place)) current?.Begin(10, 0.25f);
    }

    /// <summary>Shakes for what makes the house tremble: bosses and missiles.</summary>
    public static void Quake() => current?.Begin(18, 0.4f);

    protected override void OnCreated() => camera = Get<Camera>()!;

    protected override void OnEnabled() => current = this;

    protected override void OnDisabled()
    {
        if (current == this) current = null;
    }

    protected override void OnLateFrame()
    {
        if (left <= 0) return;
        left = MathF.Max(0, left - Time.Delta);
        float time = (duration - left) * MathF.Tau, now = strength * left / duration;
        camera.Shift = new Vector2(MathF.Cos(time * SwingsX), MathF.Sin(time * SwingsY)) * now;
    }

    /// <param name="pixels">How far the picture moves at first.</param>
    /// <param name="seconds">How long it takes to come to rest.</param>
    void Begin(float pixels, float seconds)
    {
        float units = pixels / Sprite.PixelsPerUnit;
        if (AudioMgr.Instance.IsVibrateMuted || left > 0 && strength * left / duration > units) return;
        (strength, duration, left) = (units, seconds, seconds);
    }
}
