using ConfigData;

namespace GamePlay.Battle;

/// <summary>A bat (2005): weaves above her prey and dives at it.</summary>
[Char("BatCharState")]
public sealed class BatCharState : EnemyCharState
{
    public readonly float flyHeight = Dice.Play.Float(5.2f, 5.8f);

    /// <summary>Where the bat flies when there is nobody to hunt.</summary>
    public Vector2 bornPos { get; private set; }
    public ParamData paramData { get; private set; }

    public override bool IsFlying => true;

    /// <summary>Nothing pulls a bat down.</summary>
    public override bool HasGravity { get => false; set => base.HasGravity = false; }

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        paramData = SimpleJsonParser.Deserialize<ParamData>(Param);
    }

    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        base.OnSkillTriggerEnd(skill);
        if (!dead) StartMove();
    }

    public override Vector2 FixedRepelDir(Vector2 repelVelocity) => repelVelocity;

    public override void OnBornFinish()
    {
        bornPos = GetPosition();
        base.OnBornFinish();
    }

    protected override void InitStateMachine()
    {
        StateMachine!.AddNode<BatCharState_Born>();
        StateMachine.AddNode<BatCharState_Move>();
        StateMachine.AddNode<BatCharState_Attack>();
        StateMachine.AddNode<EnemyCharState_Idle>();
        StateMachine.AddNode<EnemyCharState_Die>();
    }

    protected override void StartBorn(InitArg arg) => EnterBornState();

    protected override void EnterBornState()
    {
        HasGravity = false;
        CharRigidbody2D.AddExcludeLayers(Constants.LAYER_GROUP_RIGIDBODY_EXCLUDE_ENEMY_FLY);
        StateMachine!.Run<BatCharState_Born>();
    }

    protected override void ChangeToStateMove() => StateMachine!.ChangeState<BatCharState_Move>();

    protected override void FixCurState()
    {
        if (curState is EUnitState.Born or EUnitState.Attack) return;
        if (!mainSkill.isFire)
        {
            if (target is not { dead: false }) target = FindPrey();
            if (target == null || !mainSkill.IsCdFinish || UnitManager.GetDistance(GetPosition(), target, 0) > mainSkill.Data.AtkRange)
            {
                StartMove();
                return;
            }
        }
        curState = EUnitState.Attack;
        StateMachine!.ChangeState<BatCharState_Attack>();
    }

    UnitState? FindPrey()
    {
        foreach (UnitState unit in BattleManager.units.ListTargets(mainSkill))
            if (unit is not DoorState) return unit;
        return null;
    }

    public struct ParamData
    {
        /// <summary>The buff that the bat has on herself while she dives.</summary>
        public int diveBuffId;

        /// <summary>Seconds until the bat can be seen.</summary>
        public float fadeTime;
    }
}
