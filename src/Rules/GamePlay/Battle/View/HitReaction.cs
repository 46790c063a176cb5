using Engine.Drawing;
using Engine.Skeletons;

namespace GamePlay.Battle;

/// <summary>What a blow does to the look of a unit: for a moment it is white, or of another colour, gives way and is pressed flat.</summary>
public sealed class HitReaction : Component
{
    const float FlashSeconds = 0.06f, BendSeconds = 0.12f;
    const float White = 0.6f;

    /// <summary>The least seconds between two blows that show: faster ones show as one.</summary>
    const float RestSeconds = 0.2f;

    /// <summary>The least seconds between two flashes of one body: under steady fire it would flicker, on a boss over a third of the screen.</summary>
    const float FlashRestSeconds = 0.5f;

    /// <summary>How far a body gives way to a blow, in units.</summary>
    const float Recoil = 6 / Sprite.PixelsPerUnit;

    static readonly Vector2 Pressed = new(1.08f, 0.92f);

    /// <summary>Instead of the white flash; for those who have to see at once that it is they who are hit.</summary>
    public Color? color;

    SkeletonRenderer skeleton = null!;
    Vector2 atRest;
    float time = RestSeconds, flashTime = FlashRestSeconds;

    public void Play()
    {
        if (time < RestSeconds) return;
        time = 0;
        if (flashTime >= FlashRestSeconds) flashTime = 0;
        Show();
    }

    protected override void OnCreated()
    {
        skeleton = Get<SkeletonRenderer>()!;
        atRest = Owner.LocalScale;
    }

    /// <summary>Ends the reaction: the object may be used again for another unit.</summary>
    protected override void OnDisabled()
    {
        (time, flashTime) = (RestSeconds, FlashRestSeconds);
        Show();
    }

    protected override void OnFrame()
    {
        if (flashTime >= FlashRestSeconds && time >= RestSeconds) return;
        time += Time.Delta;
        flashTime += Time.Delta;
        Show();
    }

    void Show()
    {
        if (color is { } own) skeleton.Color = (flashTime < BendSeconds ? own : Color.White).WithAlpha(skeleton.Alpha);
        else skeleton.Material?.SetFloat("_Flash", flashTime < FlashSeconds ? White : 0);
        float share = MathF.Max(0, 1 - time / BendSeconds);
        Owner.LocalScale = atRest * Vector2.Lerp(Vector2.One, Pressed, share);
        // Everybody is drawn facing left: back is to the right, until he is mirrored.
        Owner.LocalPosition = new(Recoil * share * skeleton.ScaleX, 0);
    }
}
