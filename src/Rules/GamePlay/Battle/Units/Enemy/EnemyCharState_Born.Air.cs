using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Tweens;

namespace GamePlay.Battle;

// How an enemy comes down from above.
public partial class EnemyCharState_Born
{
    /// <summary>What makes a force of a speed: the push of a jump off the rope.</summary>
    const float FALL_FORCE_RADIO = 20;

    /// <summary>The speed whose force the push to the side loses in a second.</summary>
    const float FALL_FORCE_REDUCE = 3;

    /// <summary>Frames a second for which the forces are meant.</summary>
    const float ForceRate = 60;

    /// <summary>The depth to which the feet may be in a floor that still counts as landing on it.</summary>
    const float LandingDepth = 0.5f;

    /// <summary>Seconds in which a parachute is blown away.</summary>
    const float GoneAfter = 0.5f;

    /// <summary>The width that somebody under a parachute takes.</summary>
    const float SailWidth = 4.6f;

    /// <summary>The height that somebody under a parachute takes, from his feet up.</summary>
    const float SailHeight = 6.4f;

    internal const string ParachutePath = "Assets/Bundles/Prefabs/Battle/Effect/Parachute.prefab";

    static readonly List<Collider> touched = [];

    SceneObject? parachute;

    /// <summary>The way of a second, along the rope or under the parachute.</summary>
    Vector2 flight;

    // The hand's place on the rope, and the seconds that are left of it.
    Vector2 handPos;
    float ropeTime;
    SceneObject? hand;

    bool isRopeJump;
    Vector2 fallForce, beforeForce, beforeVelocity;

    /// <summary>Holds an enemy in his jump: only that would go on by itself while the battle is paused.</summary>
    public void Pause()
    {
        if (!isRopeJump || !IsCurrent) return;
        Body body = enemy.CharRigidbody2D;
        (beforeForce, beforeVelocity) = (body.Force, body.Velocity);
        body.Type = BodyType.Static;
    }

    public void Resume()
    {
        if (!isRopeJump || !IsCurrent) return;
        Body body = enemy.CharRigidbody2D;
        body.Type = BodyType.Dynamic;
        (body.Force, body.Velocity) = (beforeForce, beforeVelocity);
    }

    void StartOnRope(MapBorn born)
    {
        isRopeJump = false;
        hand = enemy.refCollector?.GetObj<SceneObject>("PointPcatch");
        handPos = born.GetStartPos();
        ropeTime = born.GetRopeLength() / born.ropeSpeed;
        flight = born.GetRopeDir() * born.ropeSpeed;
        Hang("catch", 0);
        // Puts the hand where the animation has it: at the rope's end itself the enemy would hang in the ceiling.
        enemy.spineAnim!.Apply();
        Slide(0);
    }

    void StartParadrop(MapBorn born)
    {
        SetPosition(FindAir(born));
        float angle = Dice.Play.Float(born.angleMin, born.angleMax);
        enemy.SetFaceSide(angle >= 0 ? EFaceSide.Right : EFaceSide.Left);
        Float2 speed = enemy.characterData.ParadropSpeed;
        flight = Utils.RotateByZ(-Vector2.UnitY, angle) * Dice.Play.Float(speed.x, speed.y);
        Hang("hook", Dice.Play.Float(0, 0.5f));
        parachute = PoolManager.Get(ParachutePath, EPoolType.Battle);
        if (parachute == null) return;
        parachute.SetParent(enemy.prefab, false);
        parachute.ResetPlace();
        parachute.GetBelow<SpriteRenderer>()!.Alpha = 1;
        enemy.Carrier = parachute.GetBelow<Animator>();
    }

    /// <summary>Where an enemy comes down: in a place of his own, where he has to wait least. Over the hero only rather than to wait long.</summary>
    static Vector2 FindAir(MapBorn born)
    {
        int places = Math.Max(1, (int)(born.rangeWidth / SailWidth)), first = Dice.Play.Int(0, places);
        Vector2 top = born.goStart.Position, found = top;
        float shortest = float.MaxValue;
        for (int i = 0; i < places; i++)
        {
            Vector2 place = top + new Vector2(((first + i) % places + 0.5f - places / 2f) * born.rangeWidth / places, 0);
            float wait = 0;
            foreach (UnitState unit in UnitState.BattleManager.units.units.Values)
            {
                if (!IsInColumn(unit, place.X)) continue;
                if (IsHanging(unit)) wait += MathF.Max(0, SailHeight - (top.Y - unit.GetPosition().Y));
                else if (unit is PlayerCharState { isMainPlayer: true }) wait += SailHeight / 2;
            }
            if (wait >= shortest) continue;
            (shortest, found) = (wait, place);
        }
        return found;
    }

    /// <summary>
    /// A step down, but never into the sail of whoever hangs below: he waits at the top, where nobody sees him, and falls no faster than the other.
    /// </summary>
    Vector2 Glide(float deltaTime)
    {
        Vector2 now = enemy.GetPosition(), next = now + flight * deltaTime;
        foreach (UnitState unit in UnitState.BattleManager.units.units.Values)
        {
            if (unit == enemy || !IsHanging(unit) || !IsInColumn(unit, now.X)) continue;
            float height = unit.GetPosition().Y;
            bool isFirst = height < now.Y || height == now.Y && unit.Id < enemy.Id;
            if (isFirst) next.Y = MathF.Max(next.Y, height + SailHeight);
        }
        return next.Y < now.Y ? next : now;
    }

    /// <summary>Whether a unit hangs under a parachute. Whoever has a vehicle is carried, too, but by wheels.</summary>
    static bool IsHanging(UnitState unit) => unit is EnemyCharState { Carrier: not null, isInVehicle: false };

    static bool IsInColumn(UnitState unit, float x) => MathF.Abs(unit.GetPosition().X - x) < SailWidth / 2;

    /// <summary>Lets the empty parachute be blown away, and soon out of sight.</summary>
    void LetParachuteGo()
    {
        if (parachute is not { } sail) return;
        parachute = null;
        enemy.Carrier = null;
        sail.SetParent(BattleRoot.GetLayer(enemy.layer));
        Tween.Move(sail, sail.Position + new Vector2(MathF.Sign(flight.X), 1), GoneAfter);
        Tween.Fade(sail.GetBelow<SpriteRenderer>()!, 0, GoneAfter).OnComplete(() => PoolManager.Release(sail));
    }

    void Hang(string anim, float trackTime)
    {
        enemy.HasGravity = false;
        enemy.charObj!.SetShadowActive(false);
        enemy.SetSpineAnim(0, anim, true, trackTime: trackTime);
    }

    void Slide(float deltaTime)
    {
        handPos += flight * deltaTime;
        SetPosition(handPos - (hand?.LocalPosition ?? Vector2.Zero) * enemy.characterData.Scale);
        ropeTime -= deltaTime;
        if (ropeTime > 0) return;
        isRopeJump = true;
        enemy.SetSpineAnim(0, "jump", false, 0.2f);
        enemy.HasGravity = true;
        float push = enemy.RealSpeed * FALL_FORCE_RADIO;
        fallForce = new(flight.X > 0 ? push : -push, -push);
        Push();
    }

    void Jump()
    {
        fallForce.X = MathF.CopySign(MathF.Max(MathF.Abs(fallForce.X) - FALL_FORCE_REDUCE * FALL_FORCE_RADIO * Time.Delta, 0), fallForce.X);
        Push();
        CheckLanding();
    }

    void Push() => enemy.CharRigidbody2D.Force += fallForce * (Time.Delta * ForceRate);
}
