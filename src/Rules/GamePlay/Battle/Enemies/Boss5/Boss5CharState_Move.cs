using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>The boss drives along his floor until he is level with the hero.</summary>
public sealed class Boss5CharState_Move : IStateNode
{
    Boss5CharState boss = null!;

    public void OnCreate(StateMachine machine) => boss = (Boss5CharState)machine.Owner!;

    public void OnEnter()
    {
        boss.ShowMove();
        boss.HasGravity = false;
    }

    public void OnUpdate(float deltaTime)
    {
        boss.MoveDir = boss.FindWay();
        boss.curVehicle?.Roll(boss.MoveDir != Vector2.Zero);
        if (boss.MoveDir == Vector2.Zero) return;
        boss.Look(boss.MoveDir.X);
        boss.SetPosition(boss.GetPosition() + boss.MoveDir * boss.RealSpeed * deltaTime);
    }

    public void OnExit()
    {
        boss.MoveDir = Vector2.Zero;
        boss.curVehicle?.OnEndMove();
    }
}
