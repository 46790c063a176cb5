using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Battle;

// How a pet keeps near its hero: one on each side of him.
public sealed partial class PetState
{
    const float ARRIVE_DISTANCE = 0.2f;
    const float GROUND_REPATH_DISTANCE = 0.5f;
    const float DIRECTION_SMOOTH_SPEED = 8;

    /// <summary>A way that ends less than this nearer to its hero isn't worth going.</summary>
    const float LeastGain = 0.05f;

    /// <summary>So far away nobody sees it any more: it doesn't need the way back.</summary>
    const float LostDistance = 18;

    /// <summary>From here on it runs so much faster than its hero.</summary>
    const float HurryDistance = 6, Hurry = 1.5f;

    /// <summary>So near its hero it leaps after him when he drops through a floor, and so fast.</summary>
    const float LeapDistance = 4, LeapSpeed = 12;

    const float FadeSeconds = 0.3f;

    /// <summary>The cosine of the angle from which on it turns round on the spot. Without a direction it is 0.</summary>
    const float TurnsAtOnce = -0.99f;

    /// <summary>Whoever goes less sideways than this keeps his side.</summary>
    const float Upright = 0.02f;

    readonly RoadWalk path = new();
    Vector2 moveDir, giveUpPlayerPos;

    /// <summary>The way doesn't lead any nearer: it waits until the hero has moved on.</summary>
    bool giveUpFollow;

    bool isMoving, firstMoveAttempted, firstMoveDone;

    PetState? first;

    /// <summary>In the air, after its hero.</summary>
    bool isLeaping;

    bool IsFlying => petConfig.MoveType == EMoveType.Fly;

    /// <summary>Near enough to its hero.</summary>
    float FollowDistance => Constants.NEAR_PLAYER_DISTANCE_MIN + Constants.PET_FOLLOW_SPACING * Math.Max(petIndex - 1, 0);

    /// <summary>From here on it goes after him.</summary>
    float FarDistance => IsFlying ? Constants.NEAR_PLAYER_DISTANCE_MAX : FollowDistance + Constants.NEAR_PLAYER_DISTANCE_MAX - Constants.NEAR_PLAYER_DISTANCE_MIN;

    float PlayerDistance => Vector2.Distance(GetPosition(), player!.GetPosition());

    /// <summary>On a ladder that its hero has left: it goes on.</summary>
    bool IsLeftHanging => !IsFlying && IsClimbing && !player!.IsClimbing;

    /// <summary>Its hero has stopped right in front of it, or where it stands in the way of another pet or of a survivor. On a ladder there is no place beside him.</summary>
    bool IsInTheWay
    {
        get
        {
            if (player is not { IsStanding: true, IsClimbing: false } || PlayerDistance > FarDistance) return false;
            float own = GetTargetPosition().X - player.GetPosition().X;
            return own != 0 && (Aside * MathF.Sign(own) < LeastAside || IsSurvivorAt(new(GetPosition().X, player.GetPosition().Y)));
        }
    }

    /// <summary>The other pet, which chooses its side; null for that one.</summary>
    PetState? First => petIndex > 1 ? first ??= BattleManager.units.units.Values.OfType<PetState>().FirstOrDefault(static pet => pet.petIndex == 1) : null;

    /// <summary>How far it is to the right of its hero.</summary>
    float Aside => GetPosition().X - player!.GetPosition().X;

    /// <summary>1 is the right. The first pet keeps its side, or goes behind its hero; the second one stands on the other side.</summary>
    int Side
    {
        get
        {
            if (First != null) return -First.Side;
            if (MathF.Abs(Aside) > ARRIVE_DISTANCE) return MathF.Sign(Aside);
            return player!.faceSide == EFaceSide.Right ? -1 : 1;
        }
    }

    /// <summary>Its side of him, or the other one where a wall or a locked door stands: further off, if somebody has his place there.</summary>
    Vector2 GetTargetPosition()
    {
        float aside = Side * Constants.NEAR_PLAYER_DISTANCE_MIN;
        Vector2 hero = player!.GetPosition(), place = FindPlaceBeside(hero, aside);
        if (place == hero) place = FindPlaceBeside(hero, First == null ? -aside : -2 * aside);
        else if (IsSurvivorAt(place) && FindPlaceBeside(hero, 2 * aside) is var further && further != hero && !IsSurvivorAt(further)) place = further;
        if (place == hero && IsFlying) place += new Vector2(aside, 0);
        return IsFlying ? place + new Vector2(0, Constants.PET_FLY_FOLLOW_HEIGHT) : place;
    }

    /// <summary>Whether it is on its way, or should be: when its hero is too far off, and once at the start, to its place.</summary>
    bool IsGoing()
    {
        if (Vector2.Distance(player!.GetPosition(), giveUpPlayerPos) > GROUND_REPATH_DISTANCE) giveUpFollow = false;
        // It looks for its place beside him, as at the start.
        if (IsInTheWay) firstMoveAttempted = firstMoveDone = false;
        if (Vector2.Distance(GetPosition(), GetTargetPosition()) <= ARRIVE_DISTANCE)
        {
            firstMoveDone = true;
            return false;
        }
        if (firstMoveDone && (giveUpFollow || PlayerDistance <= FarDistance && !IsLeftHanging)) return false;
        if (firstMoveAttempted && !giveUpFollow && PlayerDistance <= FollowDistance) firstMoveDone = true;
        else if (!giveUpFollow) MoveToPlayer();
        return true;
    }

    void MoveToPlayer()
    {
        firstMoveAttempted = isMoving = true;
        SetSpineAnim(0, Run, true);
        if (!IsFlying) GroundMoveToPos(GetTargetPosition());
    }

    void Move(float deltaTime, bool isCheck)
    {
        if (player == null) OnMoveEnd();
        else if (IsFlying) Fly(deltaTime);
        else Walk(deltaTime, isCheck);
    }

    void Fly(float deltaTime)
    {
        Vector2 target = GetTargetPosition(), way = target - GetPosition();
        float step = RealSpeed * deltaTime;
        if (way.Length() <= MathF.Max(step, ARRIVE_DISTANCE))
        {
            OnMoveEnd();
            return;
        }
        Vector2 dir = Utils.Direction(way);
        // Who flies straight away from him would never come round.
        moveDir = Vector2.Dot(moveDir, dir) <= TurnsAtOnce ? dir : Utils.Direction(moveDir + (dir - moveDir) * MathF.Min(deltaTime * DIRECTION_SMOOTH_SPEED, 1));
        SetPosition(GetPosition() + moveDir * step);
        LookAhead(moveDir);
    }

    void Walk(float deltaTime, bool isCheck)
    {
        // At the ladder's end it would stand in him: it looks for its place beside him, as at the start.
        if (IsLeftHanging) firstMoveDone = false;
        if (PlayerDistance <= FollowDistance && (path.IsOver || firstMoveDone))
        {
            OnMoveEnd();
            return;
        }
        if (path.IsOver || isCheck && Vector2.Distance(path.End!.Value, GetTargetPosition()) > GROUND_REPATH_DISTANCE) GroundMoveToPos(GetTargetPosition());
        if (!isMoving) return;
        SetPosition(path.Step(GetPosition(), RealSpeed * deltaTime, out Vector2 dir));
        ShowStep(dir, Run);
        LookAhead(dir);
    }

    /// <summary>Takes the road to a place, unless that ends elsewhere and no nearer to its hero. To where no road leads, he has taken it along.</summary>
    void GroundMoveToPos(Vector2 position)
    {
        path.Find(charObj!.seeker!, GetPosition(), position);
        if (path.End is not { } end) CatchUp();
        else if (PlayerDistance > FollowDistance && Vector2.Distance(end, position) > GROUND_REPATH_DISTANCE && Vector2.Distance(end, player!.GetPosition()) > PlayerDistance - LeastGain) GiveUpFollow();
    }

    void GiveUpFollow()
    {
        giveUpFollow = true;
        giveUpPlayerPos = player!.GetPosition();
        OnMoveEnd();
    }

    /// <summary>On a ladder it holds on to the rungs.</summary>
    void OnMoveEnd()
    {
        isMoving = false;
        moveDir = Vector2.Zero;
        if (IsFlying || !IsClimbing) SetSpineAnim(0, Idle, true);
    }

    void Leap(float deltaTime)
    {
        Vector2 way = player!.GetPosition() - GetPosition();
        float distance = way.Length(), step = LeapSpeed * deltaTime;
        SetPosition(distance > step ? GetPosition() + way * (step / distance) : player.GetPosition());
        isLeaping = distance > step || player.IsFalling;
        if (isLeaping) return;
        // It looks for its place beside him, as at the start.
        OnMoveEnd();
        firstMoveAttempted = firstMoveDone = false;
    }

    /// <summary>It fades in beside him: from one frame to the next it would be there.</summary>
    void CatchUp()
    {
        Vector2 place = GetTargetPosition();
        if (Vector2.Distance(GetPosition(), place) > LeapDistance)
        {
            CanvasGroup fade = charObj!.fade!;
            fade.Alpha = 0;
            Tween.Fade(fade, 1, FadeSeconds);
        }
        SetPosition(place);
        OnMoveEnd();
    }

    void LookAhead(Vector2 dir)
    {
        if (MathF.Abs(dir.X) > Upright) SetFaceSide(dir.X > 0 ? EFaceSide.Right : EFaceSide.Left);
    }
}
