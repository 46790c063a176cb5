using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A robot stands. On a ladder it holds on to the rungs.</summary>
public sealed class RobotCharState_Idle : IStateNode
{
    RobotCharState robot = null!;

    public void OnCreate(StateMachine machine) => robot = (RobotCharState)machine.Owner!;

    public void OnEnter()
    {
        if (robot.IsOnLadder()) robot.ShowStep(Vector2.UnitY, "idle");
        else robot.SetSpineAnim(0, "idle", true);
    }
}
