using Engine.Animation;
using Engine.Physics;
using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Battle;

// How everybody gets into the ship: they leap into its beam, and it lifts them, the hero last.
public sealed partial class MapObj
{
    /// <summary>Seconds after the ship's arrival until its beam is lit.</summary>
    const float BeamLit = 0.6f;

    /// <summary>Seconds after the ship's arrival until it flies on.</summary>
    const float BeamGone = 1.6f;
    const float LeapTime = 0.35f, RiseTime = 0.6f;

    const float LeapHeight = 1.2f, NextFloor = 6;

    /// <summary>The distance from its middle that the beam reaches to either side: all find room beside the hero.</summary>
    const float BeamReach = 1.3f;

    /// <summary>The size to which those in the beam shrink, to be hidden behind the ship.</summary>
    const float BoardScale = 0.3f;

    /// <summary>Takes the hero into the ship, with his pets, his weapons' helpers and those whom he has rescued, wherever they are.</summary>
    void Board(PlayerCharState player)
    {
        Vector2 foot = player.GetPosition();
        UnitState[] others = [.. battleManager.units.units.Values.Where(ComesAlong).OrderBy(unit => MathF.Abs(unit.GetPosition().X - foot.X))];
        float last = BeamGone - RiseTime;
        for (int i = 0; i < others.Length; i++)
        {
            UnitState unit = others[i];
            After(float.Lerp(BeamLit, last, (float)i / others.Length) - LeapTime, () => Leap(unit, foot));
        }
        After(last, () => Rise(player, 0));

        static bool ComesAlong(UnitState unit) => !unit.dead && unit is PetState or HelperCharState or SurvivorState { CanBoard: true };
    }

    /// <summary>
    /// Lets somebody leap into the ship's beam, on his side of the hero. Whoever flies needs no beam; whoever is far away, or on another floor,
    /// fades and appears in it.
    /// </summary>
    void Leap(UnitState unit, Vector2 foot)
    {
        Free(unit);
        Vector2 start = unit.prefab.Position;
        float side = start.X < foot.X ? -BeamReach : BeamReach;
        Vector2 place = foot + new Vector2(side, 0);
        if (!Utils.IsVisible(start) || MathF.Abs(start.Y - foot.Y) >= NextFloor)
        {
            CanvasGroup fade = unit.prefab.GetOrAdd<CanvasGroup>();
            Tween.Fade(fade, 0, LeapTime / 2).OnComplete(() =>
            {
                unit.prefab.Position = place;
                Run(unit);
                Tween.Fade(fade, 1, LeapTime / 2).OnComplete(() => Rise(unit, side));
            });
            return;
        }
        Run(unit);
        unit.TurnTo(place.X - start.X);
        if (unit is CharState { IsFlying: true }) Rise(unit, side);
        else Tween.Value(unit.prefab, 0, 1, LeapTime, way => unit.prefab.Position = OnArc(way)).OnComplete(() => Rise(unit, side));

        Vector2 OnArc(float way) => Vector2.Lerp(start, place, way) + new Vector2(0, LeapHeight * 4 * way * (1 - way));
    }

    static void Run(UnitState unit)
    {
        if (unit.HasSpineAnim("run")) unit.SetSpineAnim(0, "run", true);
    }

    /// <summary>Frees somebody from the floors: none holds him any more, and none shows his shadow.</summary>
    static void Free(UnitState unit)
    {
        unit.charObj?.SetShadowActive(false);
        if (unit.charObj?.charRigidbody2D is { } body) body.Type = BodyType.Kinematic;
    }

    /// <summary>Lets somebody rise in the beam, which is narrower at its top.</summary>
    void Rise(UnitState unit, float side)
    {
        Free(unit);
        Tween.Scale(unit.prefab, BoardScale, RiseTime).Ease(Ease.InQuad);
        Tween.Move(unit.prefab, goSpaceship.Position + new Vector2(side * BoardScale, -BoardScale), RiseTime).Ease(Ease.InQuad).OnComplete(() => unit.prefab.SetActive(false));
    }
}
