using ConfigData;

namespace GamePlay.Battle;

/// <summary>A thunder cloud: drifts onto somebody, hangs over his head and strikes whenever it can.</summary>
[Char("ThunderCloudCharState")]
public sealed class ThunderCloudCharState : HelperCharState
{
    public const string SM_KEY_BORN_POS = "SM_KEY_BORN_POS";

    /// <summary>The distance from a life bar up to the middle of the cloud.</summary>
    const float OverBars = 0.75f;

    /// <summary>The greatest height of the cloud's middle, right below the ceiling.</summary>
    const float Highest = 5.8f;

    /// <summary>How high the cloud is seen over its place, which is at its target's feet.</summary>
    float height;

    public override bool IsFlying => true;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        height = 0;
        StateMachine!.AddNode<ThunderCloudCharState_Born>();
        StateMachine.AddNode<ThunderCloudCharState_Idle>();
        StateMachine.AddNode<ThunderCloudCharState_Move>();
        StateMachine.AddNode<ThunderCloudCharState_Attack>();
        StateMachine.AddNode<ThunderCloudCharState_Die>();
        StateMachine.SetBlackboardValue(SM_KEY_BORN_POS, arg.bornPos);
        mainSkill.KeepTarget = mainSkill.NoOnTrigger = true;
    }

    public override void OnBorn(InitArg arg)
    {
        base.OnBorn(arg);
        StateMachine!.Run<ThunderCloudCharState_Born>();
    }

    public void OnBornFinish()
    {
        StartIdle();
        CheckSoon();
    }

    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (isReleased) return;
        if (target is { dead: false }) Rise(target, RealSpeed * deltaTime);
        else if (curState == EUnitState.Idle) Wait(RealSpeed * deltaTime);
    }

    /// <summary>There is nobody left to strike, and no cloud goes aboard a ship.</summary>
    public override void TakeBreath()
    {
        Resume();
        Kill();
    }

    public override void Kill()
    {
        base.Kill();
        curState = EUnitState.Dead;
        StateMachine!.ChangeState<ThunderCloudCharState_Die>();
    }

    public override void HandleAnimatorEvent(string animName, string animEvent)
    {
        base.HandleAnimatorEvent(animName, animEvent);
        StateMachine?.OnSpineEvent(animName, animEvent);
    }

    /// <summary>Over its target it strikes, or waits until it can.</summary>
    public void StartAttack()
    {
        if (!mainSkill.IsCdFinish)
        {
            StartIdle();
            return;
        }
        curState = EUnitState.Attack;
        mainSkill.OnTrigger();
        StateMachine!.ChangeState<ThunderCloudCharState_Attack>();
    }

    public override void StartIdle()
    {
        curState = EUnitState.Idle;
        StateMachine!.ChangeState<ThunderCloudCharState_Idle>();
    }

    protected override void FixCurState()
    {
        if (mainSkill.isFire) return;
        if (!HasPrey)
        {
            mainSkill.RefreshTarget();
            target = mainSkill.target;
        }
        if (target is { dead: false }) StartMove();
        else StartIdle();
    }

    /// <summary>Brings the cloud right over its target's head: some are twice as tall as others.</summary>
    void Rise(UnitState above, float way)
    {
        float top = above.hpBar?.Owner.Position.Y ?? above.PointAt(Constants.BATTLE_POINT_TOP_KEY).Y;
        RiseTo(MathF.Min(top - above.GetPosition().Y + OverBars, Highest), way);
    }

    /// <summary>Lets a cloud without prey hang below the ceiling: where it has lost its prey it may be inside a floor, or before a face.</summary>
    void Wait(float way)
    {
        Vector2 place = GetPosition();
        if (MapObj.FindGround(place, out Vector2 ground)) SetPosition(place with { Y = MathF.Max(ground.Y, place.Y - way) });
        RiseTo(Highest, way);
    }

    void RiseTo(float goal, float way)
    {
        height = height == 0 ? goal : Math.Clamp(goal, height - way, height + way);
        transAnimator!.LocalPosition = new(0, height);
    }

    void StartMove()
    {
        curState = EUnitState.Move;
        StateMachine!.ChangeState<ThunderCloudCharState_Move>();
    }
}
