namespace GamePlay.Battle;

// What an enemy does next. He thinks it over about twice a second (Decide): StartFixCurState lets him think only where the hero is, or at work.
// FixCurState is what each kind of enemy does in its own way: it asks GetFixedState what a skill would have him do, for one skill or several,
// and gives what it likes best to RunFixedState. That does it, by StartAttack, StartMove or StartIdle.
public partial class EnemyCharState
{
    /// <summary>The height above or below the feet from which on a door is on another floor.</summary>
    const float SameFloor = 1;

    const int ArmLengths = 3;
    const float ArmStep = 0.25f;

    /// <summary>The part of a skill's range at which an enemy stops, so that it reaches.</summary>
    const float Within = 0.95f;

    static readonly List<Vector2> wayToGoal = [];

    /// <summary>Seconds between two decisions.</summary>
    float checkInterval = 0.5f;

    /// <summary>Seconds since the last decision.</summary>
    float checkCd;

    /// <summary>The skill with which the enemy is after somebody: by its reach he stops.</summary>
    SkillObj pursuit = null!;

    /// <summary>Shut doors stop the enemy; not on ladders.</summary>
    bool checkBlockToEnemy = true;

    /// <summary>The unit that the enemy is after; null as long as he doesn't know.</summary>
    public UnitState? target;

    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        checkCd = checkInterval;
        skill.NoOnTrigger = true;
        if (curState != EUnitState.Dead) StartIdle();
    }

    public override void StartIdle()
    {
        if (curState != EUnitState.Idle)
        {
            curState = EUnitState.Idle;
            ChangeToStateIdle();
        }
        StateMachine!.Refresh();
    }

    public void StartMove()
    {
        if (curState == EUnitState.Move)
        {
            StateMachine!.Refresh();
            return;
        }
        curState = EUnitState.Move;
        ChangeToStateMove();
    }

    /// <summary>Lets a skill fire as soon as it can.</summary>
    public void StartAttack(SkillObj skill)
    {
        curState = EUnitState.Attack;
        skill.NoOnTrigger = false;
        StateMachine!.ChangeState<EnemyCharState_Attack>();
        StateMachine.Refresh();
    }

    /// <summary>Lets shut doors stop the enemy, or not while he is on a ladder.</summary>
    public void CheckBlocks()
    {
        bool isStopped = !IsOnLadder();
        if (isStopped == checkBlockToEnemy) return;
        checkBlockToEnemy = isStopped;
        if (isStopped) collider.RemoveExcludeLayers(Constants.LAYER_GROUP_BLOCK_TO_ENEMY);
        else collider.AddExcludeLayers(Constants.LAYER_GROUP_BLOCK_TO_ENEMY);
    }

    /// <summary>Whether an enemy stops on his way, before his prey: he doesn't run into it, and decides at once what he does next.</summary>
    public bool StopsBefore(UnitState prey)
    {
        if (!IsBefore(prey, pursuit)) return false;
        checkCd = checkInterval;
        return true;
    }

    protected virtual void ChangeToStateMove() => StateMachine!.ChangeState<EnemyCharState_Move>();
    protected virtual void ChangeToStateIdle() => StateMachine!.ChangeState<EnemyCharState_Idle>();

    /// <summary>The enemy has begun something that he brings to its end, wherever the hero is.</summary>
    protected virtual bool IsAtWork => skills.Exists(static skill => skill.isFire);

    /// <summary>
    /// Decides what the enemy does next. While the hero is beyond a gate enemies stand still, once they have finished what they began; whom he
    /// leaves there comes after him.
    /// </summary>
    protected void StartFixCurState()
    {
        if (BattleManager.units.ActiveAreaIndex == areaIndex || IsAtWork) FixCurState();
        else if (BattleManager.units.ActiveAreaIndex == Constants.AREA_INDEX_MAIN && MayFollow) FollowOut();
        else StartIdle();
    }

    protected virtual void FixCurState() => RunFixedState(GetFixedState(mainSkill), mainSkill);

    /// <summary>What a skill would have the enemy do; chooses <see cref="target"/> anew.</summary>
    protected EUnitState GetFixedState(SkillObj skill)
    {
        if (curState == EUnitState.Born) return EUnitState.Born;
        target = null;
        if (!BattleManager.mapObj.IsInMap(GetPosition())) return EUnitState.Idle;
        if (skill.isFire) return EUnitState.Attack;
        target = FindTarget(skill);
        if (target == null || !skill.IsCdFinish || !Reaches(target, skill)) return EUnitState.Idle;
        skill.target = target;
        return EUnitState.Attack;
    }

    /// <summary>Whether the enemy can use a second skill now, for which he has to stand on a floor; else what his main skill would have him do.</summary>
    protected bool PrefersOnFloor(SkillObj second, out EUnitState mainState)
    {
        mainState = GetFixedState(mainSkill);
        UnitState? prey = target;
        bool isReady = GetFixedState(second) == EUnitState.Attack && !IsClimbing;
        target ??= prey;
        return isReady;
    }

    protected void RunFixedState(EUnitState fixedState, SkillObj skill)
    {
        if (fixedState == EUnitState.Born) return;
        pursuit = skill;
        if (fixedState == EUnitState.Attack)
        {
            target = skill.target ?? player;
            StartAttack(skill);
        }
        else if ((target ?? player) is { } prey && IsBefore(prey, skill))
        {
            StartIdle();
        }
        else
        {
            target ??= player;
            StartMove();
        }
    }

    /// <summary>
    /// Whether the enemy has somebody at arm's length and needn't come nearer. Arms differ, so that those who come one after the other don't end in one
    /// place.
    /// </summary>
    bool IsBefore(UnitState prey, SkillObj skill)
    {
        float arm = MathF.Min(skill.Data.NearRange * (1 + Id % ArmLengths * ArmStep), skill.FindRange * Within);
        return UnitManager.GetDistance(GetFixedPosition(), prey, 0) < arm && CanWaitFor(prey) && Reaches(prey, skill);
    }

    /// <summary>
    /// Whether a skill reaches somebody from here. From a ladder, or on one, he may be near, and yet too high or too low: then the enemy has to
    /// climb.
    /// </summary>
    bool Reaches(UnitState prey, SkillObj skill) => prey.GetChar() is not { } other || !IsOnLadder() && !other.IsOnLadder() || skill.ReachesHeightOf(other);

    /// <summary>
    /// Whether the enemy may wait here for his prey. On a ladder others come behind him: he gets off it first, unless his prey is on one too.
    /// </summary>
    bool CanWaitFor(UnitState prey) => !IsClimbing || prey.GetChar() is { } climber && climber.IsClimbing;

    /// <summary>The nearest unit that the skill reaches. A door only when it is shut and stands in the enemy's way.</summary>
    protected UnitState? FindTarget(SkillObj skill)
    {
        List<UnitState> list = BattleManager.units.ListTargets(skill);
        UnitState? goal = list.Find(static unit => unit is not DoorState);
        wayToGoal.Clear();
        int first = 0;
        // With only doors in reach, those count from the first one on the enemy's own floor on, and none while he climbs.
        if (goal == null)
            while (first < list.Count && (MathF.Abs(GetPosition().Y - list[first].GetPosition().Y) > SameFloor || IsOnLadder())) first++;
        for (int i = first; i < list.Count; i++)
        {
            if (list[i] is not DoorState door) return list[i];
            if (!door.Door.IsOpen && door.Door.IsUnlock && (goal ?? player) is { } end && IsInTheWay(door, end)) return door;
        }
        return null;
    }

    void Decide(float deltaTime)
    {
        checkCd += deltaTime;
        if (checkCd < checkInterval) return;
        checkCd = 0;
        ShowRow();
        StartFixCurState();
    }

    /// <summary>Whether the way to somebody leads to a door before it turns onto a ladder.</summary>
    bool IsInTheWay(DoorState door, UnitState goal)
    {
        Vector2 own = GetPosition(), place = door.GetPosition();
        if (wayToGoal.Count == 0) charObj!.seeker!.Find(own, goal.GetPosition(), wayToGoal);
        // The points before this one are too near to tell where the way leads.
        const int First = 2;
        if (wayToGoal.Count <= First) return false;
        bool isDoorRight = place.X >= own.X, leadsRight = wayToGoal[First].X >= own.X;
        if (isDoorRight != leadsRight) return false;
        if (wayToGoal.Count == First + 1) return true;
        float run = 0;
        for (int i = First + 1; i < wayToGoal.Count; i++)
        {
            float step = MathF.Abs(wayToGoal[i].X - wayToGoal[i - 1].X);
            if (step < 0.1f) break;
            run += step;
        }
        return MathF.Abs(own.X - place.X) <= run;
    }
}
