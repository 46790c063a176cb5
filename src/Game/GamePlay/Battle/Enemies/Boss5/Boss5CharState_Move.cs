/*
 * Moves the boss sideways towards the hero at each update and passes the direction on to his
 * vehicle. Boss5CharState adds this node to its state machine and enters it through
 * ChangeToStateMove. OnExit clears the direction and tells the vehicle that the movement is over.
 */
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>Drives along his floor until he is level with the hero.</summary>
public sealed class Boss5CharState_Move : IStateNode
{
    Boss5CharState boss = null!;

    public void OnCreate(StateMachine machine) => boss = (Boss5CharState)machine.Owner!;

    public void OnEnter()
    {
        boss.SetSpineAnim(0, boss.runAnimName, true);
        boss.HasGravity = false;
    }

    public void OnUpdate(float deltaTime)
    {
        float way = boss.player!.GetPosition().X - boss.GetPosition().X;
        EFaceSide side = way > 0 ? EFaceSide.Right : EFaceSide.Left;
        // He stops within 0.2 of the hero or where the way is barred. From 3.0 towards a hero at
        // 2.5, way is -0.5: he faces left and moves along (-1, 0).
        bool goes = MathF.Abs(way) > Boss5CharState.Near && (side == EFaceSide.Right ? boss.CanMoveRight() : boss.CanMoveLeft());
        boss.MoveDir = goes ? new(MathF.Sign(way), 0) : Vector2.Zero;
        // Has to come before the return below, so that the vehicle also hears of a zero direction
        // and does not keep the last one.
        boss.curVehicle?.SetMoveDir(boss.MoveDir);
        if (!goes) return;
        boss.SetFaceSide(side);
        boss.SetPosition(boss.GetPosition() + boss.MoveDir * boss.RealSpeed * deltaTime);
    }

    public void OnExit()
    {
        boss.MoveDir = Vector2.Zero;
        boss.curVehicle?.OnEndMove();
    }
}
