using ConfigData;

namespace GamePlay.Battle;

/// <summary>Nightcap (3003), a boss who hovers over the hero and fires whenever he can.</summary>
[Char("Boss4CharState")]
public sealed class Boss4CharState : EnemyCharState
{
    /// <summary>The least distance to the hero's side at which he hovers.</summary>
    const float Near = 1;

    /// <summary>The greatest distance to the hero's side.</summary>
    const float Far = 3;

    /// <summary>The least height above the hero.</summary>
    const float Low = 4.5f;

    /// <summary>The greatest height above the hero.</summary>
    const float High = 5.5f;

    /// <summary>The distance to its place within which the boss needn't move.</summary>
    const float Exact = 0.01f;

    public bool IsAttacking { get; private set; }

    /// <summary>Where the boss wants to hover.</summary>
    public Vector2 MoveTo { get; private set; }

    public override bool IsFlying => true;

    /// <summary>Makes a boss who always plays his birth.</summary>
    public override void Init(int id, Character.Data data, InitArg arg)
    {
        arg.skipBorn = false;
        base.Init(id, data, arg);
    }

    /// <summary>Shuts the boss's eye, which glows as long as the skill warns.</summary>
    public override void OnSkillTrigger(SkillObj skill)
    {
        SetSpineAnim(0, "aim", false);
        AddSpineAnim(0, "skill", true);
        IsAttacking = true;
    }

    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        SetSpineAnim(0, curState == EUnitState.Idle ? "idle" : runAnimName, true);
        IsAttacking = false;
    }

    public override bool IsAtkIgnore() => base.IsAtkIgnore() || curState == EUnitState.Born;

    public override void OnBornFinish()
    {
        base.OnBornFinish();
        mainSkill.NoOnTrigger = false;
    }

    protected override void InitStateMachine()
    {
        base.InitStateMachine();
        StateMachine!.AddNode<Boss4CharState_Born>();
        StateMachine.AddNode<Boss4CharState_Idle>();
        StateMachine.AddNode<Boss4CharState_Move>();
    }

    protected override void EnterBornState()
    {
        CharRigidbody2D.AddExcludeLayers(Constants.LAYER_GROUP_RIGIDBODY_EXCLUDE_ENEMY_FLY);
        HasGravity = false;
        StateMachine!.Run<Boss4CharState_Born>();
    }

    protected override void ChangeToStateMove() => StateMachine!.ChangeState<Boss4CharState_Move>();
    protected override void ChangeToStateIdle() => StateMachine!.ChangeState<Boss4CharState_Idle>();

    protected override void FixCurState()
    {
        if (curState == EUnitState.Born || player == null) return;
        Vector2 hero = player.GetPosition(), away = GetPosition() - hero;
        float side = away.X > 0 ? 1 : -1;
        Vector2 wanted = new(side * Math.Clamp(MathF.Abs(away.X), Near, Far), Math.Clamp(away.Y, Low, High));
        if (Vector2.Distance(wanted, away) < Exact)
        {
            StartIdle();
            return;
        }
        MoveTo = hero + wanted;
        StartMove();
    }
}
