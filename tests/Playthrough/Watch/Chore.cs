using System.Numerics;
using Engine;
using Engine.Drawing;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>What the hero does with his hands, by the bar over his head.</summary>
sealed class Chore(PlayerCharState hero)
{
    /// <summary>So much of the bar was there, and wouldn't have come to its end with a slow frame.</summary>
    const float Begun = 0.15f, Done = 0.75f;

    /// <summary>Whoever was pushed away begins anew.</summary>
    const float Away = 0.4f;

    readonly SceneObject? bar = hero.refCollector?.GetObj<SceneObject>("SearchLoading");
    readonly SpriteRenderer? fill = hero.refCollector?.GetComp<SpriteRenderer>("SearchLoadingFill");
    MapTriggerCheck? thing;
    Vector2 place;
    float most;
    int given;

    /// <summary>The bar is there, and doesn't grow.</summary>
    public bool Rests { get; private set; }

    /// <summary>He has lost what he had done, though nobody has steered him away.</summary>
    public bool HasBegunAnew { get; private set; }

    /// <summary>He has left off before the end, and stands there still.</summary>
    public bool IsForgotten => !IsOn && most is > 0 and < Done && thing is { IsFinish: false, IsAtWork: true, mCollider.Enabled: true };

    public bool IsOn => bar is { IsActive: true };

    /// <summary>He rummages in something.</summary>
    public bool IsSearch => IsOn && hero.AtHand is MapSearchArea;

    public void Look()
    {
        if (hero.MoveCommand != Vector2.Zero || Vector2.Distance(hero.GetPosition(), place) > Away) (thing, most, place) = (null, 0, hero.GetPosition());
        Rests = false;
        if (!IsOn || hero.AtHand is not { } now) return;
        float done = fill!.FillAmount;
        // Between two cards a search may come to its end unseen.
        int gives = now is MapSearchArea { Point: var point } ? point.DropCount : 0;
        Rests = now == thing && done == most;
        HasBegunAnew |= now == thing && gives == given && most is > Begun and < Done && done < most;
        // Until the next frame the bar shows what he had his hands at before.
        (thing, most, given) = (now, now == thing ? done : 0, gives);
    }

    /// <summary>He has been asked about all that he did.</summary>
    public void Forget() => HasBegunAnew = false;
}
