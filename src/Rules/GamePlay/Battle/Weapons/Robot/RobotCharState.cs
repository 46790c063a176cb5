using ConfigData;
using Engine.Skeletons;

namespace GamePlay.Battle;

/// <summary>A robot: walks to enemies by road and ladder, fires from close by, and comes back to its hero when there are none.</summary>
[Char("RobotCharState")]
public sealed partial class RobotCharState : HelperCharState
{
    public const string SM_KEY_TO_POS = "SM_KEY_TO_POS", SM_KEY_BORN_POS = "SM_KEY_BORN_POS";

    /// <summary>The robot explodes when it dies, unless it goes because its hero is dead for good.</summary>
    public bool IsDeadBomb { get => field && !IsForsaken; set; }

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        layer = EBattleLayer.Player;
        resource = new(chaProp);
        StateMachine!.AddNode<RobotCharState_Born>();
        StateMachine.AddNode<RobotCharState_Idle>();
        StateMachine.AddNode<RobotCharState_Move>();
        StateMachine.AddNode<RobotCharState_Attack>();
        StateMachine.AddNode<RobotCharState_Die>();
        StateMachine.SetBlackboardValue(SM_KEY_BORN_POS, arg.hasBornPos || player == null ? arg.bornPos : player.GetPosition());
        collider.AddExcludeLayers(Constants.LAYER_GROUP_COLLIDER_EXCLUDE_ROBOT);
        collider!.Enabled = true;
        HasGravity = false;
        mainSkill.KeepTarget = mainSkill.NoOnTrigger = true;
        companion = new(this, Aside) { Hero = player, Leash = mainSkill.Data.NearRange };
    }

    /// <summary>Works out the robot's numbers: it can take a share of what its hero can.</summary>
    public override void ReCalcChaProp()
    {
        base.ReCalcChaProp();
        if (player != null) chaProp = chaProp with { hp = (int)MathF.Round(Prop.HpDelta * player.chaProp.hp) };
    }

    /// <summary>Brings the robot into the battle, drawn behind its hero, with whom it shares the layer.</summary>
    public override void OnBorn(InitArg arg)
    {
        base.OnBorn(arg);
        prefab.SiblingIndex = 0;
        StateMachine!.Run<RobotCharState_Born>();
    }

    public void OnBornFinish()
    {
        StartIdle();
        CheckSoon();
    }

    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        if (skill.Data.SkillId == mainSkill.Data.SkillId) mainSkill.NoOnTrigger = true;
    }

    public override void HandleSpineAnimComplete(TrackEntry trackEntry)
    {
        base.HandleSpineAnimComplete(trackEntry);
        StateMachine?.OnSpineComplete(trackEntry.AnimationName);
    }

    public override void Kill()
    {
        base.Kill();
        curState = EUnitState.Dead;
        StateMachine!.ChangeState<RobotCharState_Die>();
    }

    public override void StartIdle()
    {
        curState = EUnitState.Idle;
        StateMachine!.ChangeState<RobotCharState_Idle>();
    }

    public void StartMove(Vector2 toPos)
    {
        if (RealSpeed == 0)
        {
            StartIdle();
            return;
        }
        StateMachine!.SetBlackboardValue(SM_KEY_TO_POS, toPos);
        curState = EUnitState.Move;
        StateMachine.ChangeState<RobotCharState_Move>();
    }

    public void StartAttack()
    {
        curState = EUnitState.Attack;
        StateMachine!.ChangeState<RobotCharState_Attack>();
    }

    protected override void FixCurState()
    {
        if (mainSkill.isFire)
        {
            StartAttack();
            return;
        }
        if (!HasPrey || !CanGetAt(target!.GetPosition())) target = mainSkill.target = FindTarget();
        if (target is { dead: false } prey) Hunt(prey.GetPosition());
        else if (player != null && companion.Call() is { } spot) StartMove(spot);
        else StartIdle();
    }

    void Hunt(Vector2 prey)
    {
        companion.IsAway = true;
        float distance = Vector2.Distance(GetPosition(), prey);
        if (distance <= mainSkill.Data.AtkRange && mainSkill.IsCdFinish)
        {
            mainSkill.NoOnTrigger = false;
            StartAttack();
        }
        else if (Before(prey) is var spot && MathF.Abs(spot.X - GetPosition().X) > Step || distance > mainSkill.Data.AtkRange)
        {
            StartMove(spot);
        }
        else
        {
            StartIdle();
        }
    }
}
