using ConfigData;
using Engine.Drawing;
using Engine.Physics;
using Engine.Tweens;

namespace GamePlay.Battle;

/// <summary>A drone: hovers over its hero, flies to enemies and fires. Each round costs it a hit point, so it has as many rounds as hit points.</summary>
[Char("DroneCharState")]
public sealed class DroneCharState : HelperCharState
{
    /// <summary>The distance to its place over the hero within which a drone looks for a new target.</summary>
    const float AtHome = 1;

    /// <summary>The speed of a drone on its way home, as a part of that with which it would be there by its next decision.</summary>
    const float Unhurried = 0.8f;

    /// <summary>The distance between two drones. They hover in an arc over their hero, two to each step of it.</summary>
    const float Spacing = 1.5f;

    /// <summary>The height of the arc's middle over the hero's bar.</summary>
    const float Top = 0.7f;

    /// <summary>How much lower each further step of the arc is.</summary>
    const float Sink = 0.35f;

    /// <summary>The part of its range at which it halts before its prey.</summary>
    const float Near = 0.5f;

    /// <summary>The drone's own place over the hero's head, and beside its targets.</summary>
    Vector2 playerTopOffset;

    /// <summary>How high its hero was with the last frame.</summary>
    float heroHeight;

    /// <summary>Where it flies, and how fast.</summary>
    public Vector2 moveToPos { get; private set; }
    public float FlySpeed { get; private set; }

    public override bool IsFlying => true;

    /// <summary>The drone dies in a dive at its target, unless it goes because its hero is dead for good.</summary>
    public bool IsSuicideDive { get => field && !IsForsaken; set; }

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        StateMachine!.AddNode<DroneCharState_Born>();
        StateMachine.AddNode<DroneCharState_Idle>();
        StateMachine.AddNode<DroneCharState_Move>();
        StateMachine.AddNode<DroneCharState_Attack>();
        StateMachine.AddNode<DroneCharState_Die>();
        mainSkill.KeepTarget = mainSkill.NoOnTrigger = true;
        heroHeight = player?.GetPosition().Y ?? 0;
    }

    public override void OnBorn(InitArg arg)
    {
        base.OnBorn(arg);
        StateMachine!.Run<DroneCharState_Born>();
    }

    public override void OnUpdate(float deltaTime)
    {
        if (player is { isReleased: false }) RiseWith(player);
        base.OnUpdate(deltaTime);
        if (isReleased) return;
        // Only its edge may lie on something that has to be read.
        Bounds place = charObj!.GetCollider()!.Bounds;
        Signs.Fade(charObj.fade!, BattleManager.data.signs.Covers(Area.At(place.Center, (place.Max - place.Min) / 2)), deltaTime);
    }

    public override void SetSummonIndex(int index, int allCount)
    {
        TakeRank();
        int step = Rank / 2;
        float x = (step + 0.5f) * Spacing;
        playerTopOffset = new(Rank % 2 == 0 ? -x : x, Top - step * Sink);
        SetPosition(OverHead(playerTopOffset));
    }

    public void OnBornFinish()
    {
        StartIdle();
        CheckSoon();
    }

    public override void OnSkillTriggerRound(SkillObj skill)
    {
        if (skill.Data.SkillId != mainSkill.Data.SkillId) return;
        StartAttack();
        ModResource(new(-1, 0), default, true);
    }

    public override void OnSkillTriggerEnd(SkillObj skill) => mainSkill.NoOnTrigger = true;

    /// <summary>Lets the drone wait in its own place: two that cross just now would hang in each other until the ship is there.</summary>
    public override void TakeBreath()
    {
        base.TakeBreath();
        Vector2 home = OverHead(playerTopOffset);
        Tween.Move(prefab, home, Vector2.Distance(GetPosition(), home) / RealSpeed);
        // There is nothing left to be read.
        charObj!.fade!.Alpha = 1;
    }

    /// <summary>Keeps its hero, its place beside him and its target. It learns anew what he has learnt for it.</summary>
    public override void ChangeCharId(int charId)
    {
        UnitState? prey = target;
        base.ChangeCharId(charId);
        summoner?.Teach(this);
        target = mainSkill.target = prey;
        StateMachine!.ChangeState<DroneCharState_Idle>();
    }

    public override void Kill()
    {
        base.Kill();
        curState = EUnitState.Dead;
        StateMachine!.ChangeState<DroneCharState_Die>();
    }

    public override void OnRelease()
    {
        if (!isReleased) StateMachine!.Stop();
        base.OnRelease();
    }

    public override void StartIdle()
    {
        curState = EUnitState.Idle;
        StateMachine!.ChangeState<DroneCharState_Idle>();
    }

    protected override void FixCurState()
    {
        Vector2 home = OverHead(playerTopOffset);
        float distance = Vector2.Distance(GetPosition(), home);
        if (!HasPrey && distance <= AtHome)
        {
            // Each looks from the middle: one at an arc's end would miss who comes from the other side.
            target = mainSkill.target = BattleManager.units.ListTargets(mainSkill, startPos: OverHead(Vector2.Zero)) is [var first, ..] ? first : null;
        }
        if (HasPrey) Hunt(target!.PointAt(Constants.BATTLE_POINT_AIM_KEY));
        // It is still on its way when it thinks again: behind a running hero it would stop twice a second.
        else if (distance > DroneCharState_Move.Arrived) StartMove(home, MathF.Min(RealSpeed, distance / CHECK_INTERVAL * Unhurried));
        else StartIdle();
    }

    /// <summary>Lets the drone rise with its hero on a ladder: it would be before his face. Beside him it may lag behind.</summary>
    void RiseWith(PlayerCharState hero)
    {
        Vector2 step = new(0, hero.GetPosition().Y - heroHeight);
        heroHeight += step.Y;
        if (dead || HasPrey) return;
        SetPosition(GetPosition() + step);
        moveToPos += step;
    }

    /// <summary>Lets the drone close in on its target between its shots, but not up to his face.</summary>
    void Hunt(Vector2 aim)
    {
        Vector2 beside = aim + playerTopOffset, way = GetPosition() - beside;
        float distance = way.Length(), range = mainSkill.Data.AtkRange;
        if (distance <= range && (mainSkill.isFire || mainSkill.IsCdFinish))
        {
            mainSkill.NoOnTrigger = false;
            StartAttack();
        }
        else if (distance > range * Near + DroneCharState_Move.Arrived)
        {
            StartMove(beside + Utils.Direction(way) * (range * Near), RealSpeed);
        }
        else
        {
            StartIdle();
        }
    }

    void StartMove(Vector2 place, float speed)
    {
        (moveToPos, FlySpeed) = (place, speed);
        curState = EUnitState.Move;
        StateMachine!.ChangeState<DroneCharState_Move>();
    }

    void StartAttack()
    {
        curState = EUnitState.Attack;
        StateMachine!.ChangeState<DroneCharState_Attack>();
    }
}
