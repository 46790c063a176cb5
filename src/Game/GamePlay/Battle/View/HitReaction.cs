using Engine.Drawing;
using Engine.Skeletons;

namespace GamePlay.Battle;

/// <summary>What a blow does to the look of a unit: for a moment it is white, gives way and is pressed flat.</summary>
public sealed class HitReaction : Component
{
    const float FlashSeconds = 0.06f, BendSeconds = 0.12f;
    const float White = 0.7f;

    /// <summary>How far it gives way, in units.</summary>
    const float Recoil = 6 / Sprite.PixelsPerUnit;

    static readonly Vector2 Pressed = new(1.08f, 0.92f);

    SkeletonRenderer skeleton = null!;
    Vector2 atRest;
    float time = BendSeconds;

    public void Play()
    {
        time = 0;
        Show();
    }

    protected override void OnCreated()
    {
        skeleton = Get<SkeletonRenderer>()!;
        atRest = Owner.LocalScale;
    }

    /// <summary>The object may be used again for another unit.</summary>
    protected override void OnDisabled() => Finish();

    protected override void OnFrame()
    {
        if (time >= BendSeconds) return;
        time += Time.Delta;
        if (time < BendSeconds) Show();
        else Finish();
    }

    void Show()
    {
        skeleton.Material?.SetFloat("_Flash", time < FlashSeconds ? White : 0);
        float share = 1 - time / BendSeconds;
        Owner.LocalScale = atRest * Vector2.Lerp(Vector2.One, Pressed, share);
        // Everybody is drawn facing left: back is to the right, until he is mirrored.
        Owner.LocalPosition = new(Recoil * share * skeleton.ScaleX, 0);
    }

    void Finish()
    {
        time = BendSeconds;
        skeleton.Material?.SetFloat("_Flash", 0);
        Owner.LocalScale = atRest;
        Owner.LocalPosition = Vector2.Zero;
    }
}
