using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Battle;

// How a pet keeps near its hero.
public sealed partial class PetState
{
    /// <summary>The distance between a pet's place and the end of its road from which on it looks for another road.</summary>
    const float GROUND_REPATH_DISTANCE = 0.5f;

    /// <summary>How fast a flying pet comes round to where it wants to fly.</summary>
    const float DIRECTION_SMOOTH_SPEED = 8;

    /// <summary>The least length of a way that is worth going, and the least that it has to lead the pet nearer to its hero.</summary>
    const float LeastGain = 0.05f;

    /// <summary>The distance from which on nobody sees the pet any more, and it needn't walk back.</summary>
    const float LostDistance = 18;

    /// <summary>The hero's speed times this is the most that a pet runs when it has fallen behind.</summary>
    const float Hurry = 1.5f;

    /// <summary>The distance to its hero within which a pet leaps after him when he drops through a floor.</summary>
    const float LeapDistance = 4;

    /// <summary>The speed of that leap.</summary>
    const float LeapSpeed = 12;

    const float FadeSeconds = 0.3f;

    /// <summary>The cosine of the angle from which on a flying pet turns round on the spot. It is 0 for one that has no direction yet.</summary>
    const float TurnsAtOnce = -0.99f;

    readonly RoadWalk path = new();
    Companion companion = null!;
    Vector2 moveDir;
    bool isMoving;

    /// <summary>The pet leaps after its hero, and is in the air.</summary>
    bool isLeaping;

    public override bool IsFlying => petConfig.MoveType == EMoveType.Fly;

    /// <summary>Whoever leaps through a floor holds on to nothing.</summary>
    public override bool IsClimbing => !isLeaping && base.IsClimbing;

    float PlayerDistance => Vector2.Distance(GetPosition(), player!.GetPosition());

    /// <summary>Lets the pet set out for its place. False when it stands there, or no road leads nearer.</summary>
    bool SetOut()
    {
        if (companion.Call() is not { } goal || !IsFlying && !TakeRoad(goal)) return false;
        isMoving = true;
        SetSpineAnim(0, Run, true);
        return true;
    }

    void Move(float deltaTime, bool isCheck)
    {
        if (player == null) OnMoveEnd();
        else if (IsFlying) Fly(deltaTime);
        else Walk(deltaTime, isCheck);
    }

    /// <summary>Flies a step towards its place: the pet comes round in a bow, which is the narrower the nearer it is.</summary>
    void Fly(float deltaTime)
    {
        if (companion.Call() is not { } goal)
        {
            OnMoveEnd();
            return;
        }
        Vector2 way = goal - GetPosition(), dir = Utils.Direction(way);
        float distance = way.Length(), step = RealSpeed * deltaTime;
        float turn = MathF.Min(deltaTime * DIRECTION_SMOOTH_SPEED / MathF.Min(distance, 1), 1);
        // A pet that flies straight away from its place would never come round.
        moveDir = Vector2.Dot(moveDir, dir) <= TurnsAtOnce ? dir : Utils.Direction(moveDir + (dir - moveDir) * turn);
        SetPosition(distance > step ? GetPosition() + moveDir * step : goal);
        Look(moveDir.X);
    }

    void Walk(float deltaTime, bool isCheck)
    {
        if ((isCheck || path.IsOver) && !(companion.Call() is { } goal && (IsOnRoadTo(goal) || TakeRoad(goal))))
        {
            OnMoveEnd();
            return;
        }
        SetPosition(path.Step(GetPosition(), RealSpeed * deltaTime, out Vector2 dir));
        ShowStep(dir, Run);
        Look(dir.X);
    }

    bool IsOnRoadTo(Vector2 goal) => !path.IsOver && Vector2.Distance(path.End!.Value, goal) < GROUND_REPATH_DISTANCE;

    /// <summary>
    /// Lets the pet take the road to a place, unless that ends elsewhere and no nearer to its hero. Without any road it appears beside him, as if he
    /// had taken it along.
    /// </summary>
    bool TakeRoad(Vector2 goal)
    {
        path.Find(charObj!.seeker!, GetPosition(), goal);
        if (path.End is not { } end)
        {
            CatchUp();
            return false;
        }
        bool leadsThere = Vector2.Distance(end, goal) < GROUND_REPATH_DISTANCE;
        bool leadsNearer = Vector2.Distance(end, player!.GetPosition()) < PlayerDistance - LeastGain;
        if (Vector2.Distance(end, GetPosition()) > LeastGain && (leadsThere || leadsNearer)) return true;
        companion.GiveUp();
        return false;
    }

    void OnMoveEnd()
    {
        isMoving = false;
        moveDir = Vector2.Zero;
        charObj!.SetShadowActive(true);
        ShowRest(Idle);
    }

    void Leap(float deltaTime)
    {
        Vector2 way = player!.GetPosition() - GetPosition();
        float distance = way.Length(), step = LeapSpeed * deltaTime;
        bool isThere = distance <= step;
        SetPosition(isThere ? player.GetPosition() : GetPosition() + way * (step / distance));
        // On the floor below the pet stands and waits until its hero has got up.
        bool isDown = isThere && IsOnFloor();
        string movement = isDown ? Idle : Run;
        charObj!.SetShadowActive(isDown);
        if (spineAnim!.Current(0)?.AnimationName != movement) SetSpineAnim(0, movement, true);
        isLeaping = !isThere || player.IsFalling;
        if (isLeaping) return;
        OnMoveEnd();
        companion.IsAway = true;
    }

    /// <summary>Lets a lost pet fade in beside its hero: else it would be there from one frame to the next.</summary>
    void CatchUp()
    {
        CanvasGroup fade = charObj!.fade!;
        fade.Alpha = 0;
        Tween.Fade(fade, 1, FadeSeconds);
        SetPosition(companion.Find(player!) ?? player!.GetPosition());
        OnMoveEnd();
    }
}
