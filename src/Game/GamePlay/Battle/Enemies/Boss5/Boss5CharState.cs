using ConfigData;

namespace GamePlay.Battle;

/// <summary>A boss who comes in a vehicle and stays below or above the hero, whatever floor that is.</summary>
[Char("Boss5CharState")]
public sealed class Boss5CharState : EnemyCharState
{
    /// <summary>So near he is straight under the hero.</summary>
    public const float Near = 0.2f;

    int vehicleId;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        vehicleId = SimpleJsonParser.Deserialize<ParamData>(Param).vehicleId;
    }

    public override void OnBorn(InitArg arg)
    {
        base.OnBorn(arg);
        if (!dead) MapObj.AddVehicle(vehicleId, GetPosition()).GetIn(this);
    }

    protected override void InitStateMachine()
    {
        base.InitStateMachine();
        StateMachine!.AddNode<Boss5CharState_Move>();
    }

    protected override void ChangeToStateMove() => StateMachine!.ChangeState<Boss5CharState_Move>();

    protected override void FixCurState()
    {
        if (GetFixedState(mainSkill) == EUnitState.Attack) RunFixedState(EUnitState.Attack, mainSkill);
        else if (MathF.Abs(GetPosition().X - player!.GetPosition().X) >= Near) StartMove();
        else StartIdle();
    }

    public struct ParamData
    {
        public int vehicleId;
    }
}
