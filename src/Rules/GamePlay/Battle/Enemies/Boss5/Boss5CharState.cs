using ConfigData;
using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>Madcap (3005), a boss who comes in a vehicle and stays below or above the hero, whatever floor that is.</summary>
[Char("Boss5CharState")]
public sealed class Boss5CharState : EnemyCharState
{
    /// <summary>The distance to the side within which the boss is straight under the hero.</summary>
    const float Near = 0.2f;

    /// <summary>How much larger the boss is on foot. He is where the hero is, and behind him: as small as others, nobody would see him.</summary>
    const float Tall = 1.5f;

    /// <summary>How much larger his car is than others, and he in it: the hero may sit in another one before him.</summary>
    const float LargeCar = 1.2f;

    const float GrowSeconds = 0.7f;

    /// <summary>Over all that he does it keeps the tall boss's cap below the ceiling.</summary>
    const string TallAnim = "tall";
    const int TallTrack = 1;

    int vehicleId;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        vehicleId = SimpleJsonParser.Deserialize<ParamData>(Param).vehicleId;
        // The last one with this body has died tall.
        SetSpineEmpty(TallTrack, 0);
    }

    public override void OnBorn(InitArg arg)
    {
        base.OnBorn(arg);
        if (dead) return;
        if (player != null) TurnTo(player.GetPosition());
        VehicleObj car = MapObj.AddVehicle(vehicleId, GetPosition());
        car.Owner.LocalScale *= LargeCar;
        car.GetIn(this);
        Grow(1);
    }

    public override void GetOutVehicle(bool isBreak)
    {
        base.GetOutVehicle(isBreak);
        if (curState == EUnitState.Move) ShowMove();
        SetSpineAnim(TallTrack, TallAnim, true);
        BattleTimerMgr.StartTweener(LargeCar, Tall, GrowSeconds, Grow, ease: Ease.OutBack);
    }

    /// <summary>Turns the boss with his car: he never sits in it backwards.</summary>
    public override void SetFaceSide(EFaceSide faceSide)
    {
        base.SetFaceSide(faceSide);
        curVehicle?.Turn(this.faceSide == EFaceSide.Left);
    }

    /// <summary>Shows how the boss gets on: he sits in his car, and runs when it is gone, with steps as long as his legs are then.</summary>
    public void ShowMove() => SetSpineAnim(0, isInVehicle ? "idle" : runAnimName, true, speed: isInVehicle ? 1 : 1 / Tall);

    /// <summary>Where the boss has to drive to be level with the hero; zero when he is, or when his road ends.</summary>
    public Vector2 FindWay()
    {
        float way = player!.GetPosition().X - GetPosition().X;
        return MathF.Abs(way) >= Near && (way > 0 ? CanMoveRight() : CanMoveLeft()) ? new(MathF.Sign(way), 0) : Vector2.Zero;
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
        else if (FindWay() != Vector2.Zero) StartMove();
        else StartIdle();
    }

    void Grow(float size)
    {
        if (!isReleased) prefab.LocalScale = new(characterData.Scale * size);
    }

    public struct ParamData
    {
        public int vehicleId;
    }
}
