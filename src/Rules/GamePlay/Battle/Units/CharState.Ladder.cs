using Engine.Paths;
using Engine.Tweens;

namespace GamePlay.Battle;

// How a character looks on a ladder.
public abstract partial class CharState
{
    protected const string ClimbAnim = "climb";

    /// <summary>The height that a round of a climbing animation leads up: four rungs of a ladder.</summary>
    const float ClimbRound = 132f / 64;

    /// <summary>The acceleration with which somebody drops whom nothing holds any more: the dead from a ladder or a rope, a hero into the battle.</summary>
    protected const float Fall = 40;

    /// <summary>The speed with which somebody climbs off a ladder when the battle is won.</summary>
    const float LastClimb = 4;

    /// <summary>The character has hands for a ladder; others go on it as on a floor.</summary>
    public bool CanClimb => HasSpineAnim(ClimbAnim);

    /// <summary>Shows a walker after a step: hand over hand if it led up or down, else with the legs he runs with.</summary>
    public void ShowStep(Vector2 dir, string runAnim)
    {
        if (MathF.Abs(dir.Y) > MathF.Abs(dir.X) && CanClimb) ShowClimb(ClimbAnim);
        else if (spineAnim?.Current(0)?.AnimationName == ClimbAnim) SetSpineAnim(0, runAnim, true);
        else return;
        charObj?.SetShadowActive(!IsClimbing);
    }

    /// <summary>Shows the character at rest: standing, or holding on to the rungs.</summary>
    public void ShowRest(string idleAnim)
    {
        if (!IsFlying && IsClimbing) ShowStep(Vector2.UnitY, idleAnim);
        else SetSpineAnim(0, idleAnim, true);
    }

    /// <summary>Lets the character, or only what is seen of him, fall to the floor below.</summary>
    public Tween Drop(SceneObject body)
    {
        if (!MapObj.FindGround(GetPosition(), out Vector2 ground)) return default;
        float height = GetPosition().Y - ground.Y;
        return Tween.Move(body, ground, MathF.Sqrt(2 * height / Fall)).Ease(Engine.Animation.Ease.InQuad);
    }

    /// <summary>Lets somebody who hangs on a ladder climb to its end, though the battle stands still: he would hang there until the ship comes.</summary>
    public void LeaveLadder(Vector2 end, Action goOn)
    {
        Vector2 start = GetPosition();
        // The rescued have another one.
        string rest = HasSpineAnim("idle") ? "idle" : "idle2";
        Tween.Value(prefab, 0, 1, Vector2.Distance(start, end) / LastClimb, Climb).OnComplete(() =>
        {
            ShowStep(Vector2.UnitX, rest);
            goOn();
        });

        void Climb(float way)
        {
            SetPosition(Vector2.Lerp(start, end, way));
            ShowStep(Vector2.UnitY, rest);
        }
    }

    /// <summary>The floor above or below, whichever is nearer.</summary>
    public Vector2 FindLadderEnd()
    {
        Vector2 place = GetPosition();
        Cell top = CellUnder(place);
        while (roadDirTileMap.IsLadder(top)) top = top with { Y = top.Y + 1 };
        float down = HeightOnLadder(), up = roadDirTileMap.CenterOf(top).Y + roadDirTileMap.CellSize / 2 - place.Y;
        return place + new Vector2(0, up < down && roadDirTileMap.IsFloor(top) ? up : -down);
    }

    /// <summary>Lays the character's hands and feet on the rungs that he has reached, whichever way he climbs.</summary>
    /// <returns>The rounds of the animation from the ladder's foot up to here.</returns>
    protected float ShowClimb(string anim)
    {
        if (spineAnim == null) return 0;
        float rounds = MathF.Max(HeightOnLadder() / (ClimbRound * GetScale()), 0);
        if (spineAnim.Current(0)?.AnimationName != anim)
        {
            ResetBoneRotation();
            SetSpineAnim(0, anim, true, speed: 0);
        }
        if (spineAnim.Current(0) is { Animation: { } climb } entry) entry.Time = rounds % 1 * climb.Length;
        return rounds;
    }

    /// <summary>How far the character is above the floor on which the ladder stands.</summary>
    float HeightOnLadder()
    {
        RoadMap roads = BattleManager.mapObj.roadDirTileMap;
        Cell floor = roads.CellAt(GetPosition());
        do floor = floor with { Y = floor.Y - 1 };
        while (roads.IsLadder(floor));
        return GetPosition().Y - roads.CenterOf(floor).Y - roads.CellSize / 2;
    }
}
