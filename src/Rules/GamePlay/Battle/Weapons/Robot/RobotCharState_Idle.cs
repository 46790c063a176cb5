using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A robot stands.</summary>
public sealed class RobotCharState_Idle : IStateNode
{
    RobotCharState robot = null!;

    public void OnCreate(StateMachine machine) => robot = (RobotCharState)machine.Owner!;

    public void OnEnter() => robot.ShowRest("idle");
}
